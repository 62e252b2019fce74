import { type CalendarTimeRange } from '@kavo/model/calendar/calendar-event';
import {
  endsAfterStart,
  suggestTimeRange,
  withAllDay,
  withEndDate,
  withEndTime,
  withStartDate,
  withStartTime,
} from './time-range';

const day = (date: number) => new Date(2024, 2, date);
const range = (startTime: string, endTime: string, days = [10, 10]): CalendarTimeRange => ({
  ...{ isAllDay: false, startTime, endTime },
  ...{ startDate: day(days[0] ?? 0), endDate: day(days[1] ?? 0) },
});
const wholeDays = { ...range('22:00', '06:00', [10, 11]), isAllDay: true };
const written = ({ startDate, startTime, endDate, endTime }: CalendarTimeRange) =>
  `${startDate.getDate()}. ${startTime} - ${endDate.getDate()}. ${endTime}`;

describe('when an appointment takes place', () => {
  afterEach(() => vi.useRealTimers());

  it.each([
    ['14:20', 14, '14. 15:00 - 14. 16:00'],
    ['14:20', 20, '20. 15:00 - 20. 16:00'],
    ['14:20', 13, '14. 15:00 - 14. 16:00'],
    ['22:10', 14, '15. 00:00 - 15. 01:00'],
    ['22:10', 20, '20. 00:00 - 20. 01:00'],
    ['23:30', 14, '15. 00:00 - 15. 01:00'],
    ['23:30', 20, '20. 00:00 - 20. 01:00'],
  ])('is suggested at %s on the 14th for the %ith', (time, date, expected) => {
    vi.useFakeTimers({ now: new Date(`2024-05-14T${time}:31`), toFake: ['Date'] });
    const suggested = suggestTimeRange(new Date(2024, 4, date));
    expect([written(suggested), endsAfterStart(suggested)]).toEqual([expected, true]);
  });

  it.each([
    ['one hour', range('10:00', '11:00'), true],
    ['no time at all', range('10:00', '10:00'), false],
    ['a night', range('22:00', '06:00', [10, 11]), true],
    ['until nobody knows when', range('10:00', ''), false],
    ['one whole day', { ...range('10:00', '09:00'), isAllDay: true }, true],
    ['whole days backwards', { ...range('10:00', '11:00', [10, 9]), isAllDay: true }, false],
  ])('lasts %s', (_, lasting, expected) => expect(endsAfterStart(lasting)).toBe(expected));

  it.each([
    ['an end that is overtaken', withStartTime(range('10:00', '11:00'), '12:30'), '10. 12:30 - 10. 13:00'],
    ['it to midnight at most', withStartTime(range('10:00', '11:00'), '23:15'), '10. 23:15 - 10. 24:00'],
    ['no end that comes later', withStartTime(range('10:00', '14:00'), '12:30'), '10. 12:30 - 10. 14:00'],
    ['the last day', withStartDate(range('10:00', '11:00'), day(12)), '12. 10:00 - 12. 11:00'],
    ['an hour to an earlier day', withStartDate(range('10:00', '11:00'), day(8)), '8. 10:00 - 8. 11:00'],
    ['a night', withStartDate(range('22:00', '06:00', [10, 11]), day(8)), '8. 22:00 - 9. 06:00'],
    ['a day and night', withStartDate(range('8:00', '8:00', [10, 11]), day(8)), '8. 8:00 - 9. 8:00'],
    ['an end at midnight', withEndTime(range('10:00', '00:00', [10, 11]), '11:00'), '10. 10:00 - 10. 11:00'],
    ['no end of a night', withEndTime(range('22:00', '00:00', [10, 11]), '02:00'), '10. 22:00 - 11. 02:00'],
    [
      'no end on a next day',
      withEndTime(range('14:00', '12:00', [10, 11]), '16:00'),
      '10. 14:00 - 11. 16:00',
    ],
    ['an hour to the morning', withStartTime(range('14:30', '15:00'), '10:00'), '10. 10:00 - 10. 10:30'],
    [
      'a night to the morning',
      withStartTime(range('23:00', '00:00', [10, 11]), '10:00'),
      '10. 10:00 - 10. 11:00',
    ],
    ['no chosen end', withStartTime(range('14:00', '17:00'), '09:00', true), '10. 09:00 - 10. 17:00'],
    [
      'no last day somebody chose',
      withStartDate(range('16:00', '11:00', [10, 11]), day(11), true),
      '11. 16:00 - 11. 11:00',
    ],
    [
      'a chosen end to its day',
      withEndDate(range('22:00', '23:00'), day(11), '06:00'),
      '10. 22:00 - 11. 06:00',
    ],
    [
      'no end before the start',
      withEndDate(range('22:00', '23:00'), day(10), '06:00'),
      '10. 22:00 - 10. 23:00',
    ],
    ['no end of a trip', withStartTime(range('14:00', '12:00', [10, 12]), '09:00'), '10. 09:00 - 12. 12:00'],
    ['no chosen last day', withEndTime(range('09:00', '00:00', [10, 12]), '17:00'), '10. 09:00 - 12. 17:00'],
    ['no last day', withStartTime(range('14:00', '12:00', [10, 11]), '11:00'), '10. 11:00 - 11. 12:00'],
    ['an evening on to midnight', withEndTime(range('20:00', '21:00'), '00:00'), '10. 20:00 - 11. 00:00'],
    ['no midnight', withEndTime(range('20:00', '00:00', [10, 12]), '00:00'), '10. 20:00 - 12. 00:00'],
    [
      'an evening to one whole day',
      withAllDay(range('23:00', '00:00', [10, 11]), true),
      '10. 23:00 - 10. 00:00',
    ],
    ['it back', withAllDay({ ...range('23:00', '00:00'), isAllDay: true }, false), '10. 23:00 - 11. 00:00'],
    ['a night to two', withAllDay(range('22:00', '06:00', [10, 11]), true), '10. 22:00 - 11. 06:00'],
    ['no end of two whole days', withStartDate(wholeDays, day(8)), '8. 22:00 - 11. 06:00'],
    ['no later day', withStartDate(range('10:00', '11:00', [10, 14]), day(12)), '12. 10:00 - 14. 11:00'],
  ])('moves %s', (_, moved, expected) => expect(written(moved)).toBe(expected));
});
