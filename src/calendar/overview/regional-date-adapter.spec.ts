import { RegionalDateAdapter } from './regional-date-adapter';

describe('a week of the calendar', () => {
  it.each([
    ['en-US', 'Sunday'],
    ['de-DE', 'Montag'],
    ['ar-EG', 'السبت'],
  ])('begins in %s on a %s', (language, firstDay) => {
    vi.stubGlobal('navigator', { languages: [language] });
    const adapter = new RegionalDateAdapter();
    const [first] = adapter.getWeek(new Date(2024, 2, 14));
    expect(adapter.format(first!, 'weekdayName')).toBe(firstDay);
  });
});
