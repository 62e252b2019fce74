import { parseDueDate, toDueDateText } from './due-date';

describe('due dates', () => {
  afterEach(() => {
    vi.unstubAllEnvs();
  });

  it.each([
    'UTC',
    'Pacific/Honolulu',
    'America/New_York',
    'Europe/Berlin',
    'Asia/Kabul',
    'Pacific/Kiritimati',
    // Clocks go forward at midnight, so this day has no hour 0.
    'America/Santiago',
  ])('keep their day on every clock (%s)', (timeZone) => {
    vi.stubEnv('TZ', timeZone);
    expect(Intl.DateTimeFormat().resolvedOptions().timeZone).toBe(timeZone);

    for (const day of [new Date(2024, 2, 31), new Date(2024, 8, 8), new Date(2024, 11, 31)]) {
      const text = toDueDateText(day);

      expect(new Date(text).getUTCDate()).toBe(day.getDate());
      expect(parseDueDate(text)).toEqual(day);
      expect(parseDueDate(text.replace('Z', ''))).toEqual(day);
      expect(parseDueDate(text.slice(0, 10))).toEqual(day);
    }
  });
});
