import { combineDateAndTime, formatHoursMinutes, formatNextFullHour } from './local-time';

describe('local time', () => {
  it('writes times with two digits', () => {
    expect(formatHoursMinutes(new Date(2024, 0, 9, 7, 5))).toBe('07:05');
    expect(formatNextFullHour(new Date(2024, 0, 9, 7, 5))).toBe('08:00');
  });

  it('goes from the last hour of a day to the midnight after it', () => {
    const evening = new Date(2024, 11, 31, 23, 40, 12, 7);

    expect(combineDateAndTime(evening, formatNextFullHour(evening))).toEqual(new Date(2025, 0, 1));
    expect(combineDateAndTime(evening, '9:30')).toEqual(new Date(2024, 11, 31, 9, 30));
  });
});
