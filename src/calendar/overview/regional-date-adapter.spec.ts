import { RegionalDateAdapter } from './regional-date-adapter';

afterEach(() => vi.unstubAllEnvs());

it('names days as they are where the device is now', () => {
  vi.stubEnv('TZ', 'Europe/London');
  const adapter = new RegionalDateAdapter();
  vi.stubEnv('TZ', 'Asia/Tokyo');
  const day = new Date(2024, 2, 14);
  expect(adapter.format(day, 'dayName')).toBe('Thursday, March 14, 2024');
});

describe('a week of the calendar', () => {
  it.each([
    ['en-US', 'Sunday'],
    ['de-DE', 'Montag'],
    ['ar-EG', 'السبت'],
    ['sr-RS', 'ponedeljak'],
  ])('begins in %s on a %s', (language, firstDay) => {
    vi.stubGlobal('navigator', { languages: [language] });
    const adapter = new RegionalDateAdapter();
    const [first] = adapter.getWeek(new Date(2024, 2, 14));
    expect(adapter.format(first!, 'weekdayName')).toBe(firstDay);
  });
});
