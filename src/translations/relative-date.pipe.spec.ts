/*
 * Holds the clock at noon of 24 July 2024 and compares what the pipe says, style by style, of four
 * moments. Only the English table is in use.
 */
import { TestBed } from '@angular/core/testing';
import { RelativeDatePipe } from './relative-date.pipe';
import { en } from './tables/en';
import { TextService } from './text.service';

describe('RelativeDatePipe', () => {
  it.each([
    ['day', 'Today', 'Yesterday', '05.03.24', '31.12.23'],
    ['longDay', 'Today', 'Yesterday', 'March 5.', 'December 31. 2023'],
    ['short', '00:00', 'Yesterday', '05.03', '31.12.23'],
    ['moment', '00:00', 'Yesterday, 23:59', '05. March, 08:05', '31.12.23, 08:05'],
    ['dayAndTime', '24. July, 00:00', '23. July, 23:59', '05. March, 08:05', '31.12.23, 08:05'],
  ] as const)('says as a "%s"', (style, ...texts) => {
    vi.useFakeTimers({ now: new Date('2024-07-24T12:00') });
    TestBed.inject(TextService).use({ en });
    const pipe = TestBed.runInInjectionContext(() => new RelativeDatePipe());
    // One date for each column: the first minute of today, the last minute of yesterday, then this
    // year and the year before.
    const dates = ['2024-07-24T00:00', '2024-07-23T23:59', '2024-03-05T08:05', '2023-12-31T08:05'];
    expect(dates.map((date) => pipe.transform(date, style))).toEqual(texts);
    vi.useRealTimers();
  });
});
