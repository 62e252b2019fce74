import { hasPassedToday, isPast } from './due-date-selection';

describe('a due date', () => {
  beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 6, 20, 14, 20), toFake: ['Date'] }));
  afterEach(() => vi.useRealTimers());

  const day = (date: number) => new Date(2026, 6, date);

  it.each([
    { due: {}, isLate: false, isRefused: false },
    { due: { date: day(20) }, isLate: false, isRefused: false },
    { due: { date: day(20), time: '14:21' }, isLate: false, isRefused: false },
    { due: { date: day(20), time: '14:20' }, isLate: true, isRefused: true },
    { due: { date: day(21), time: '09:00' }, isLate: false, isRefused: false },
    { due: { date: day(19) }, isLate: true, isRefused: false },
    { due: { date: day(19), time: '18:00' }, isLate: true, isRefused: false },
  ])('$due is late: $isLate, and refused for a new task: $isRefused', ({ due, isLate, isRefused }) => {
    expect([isPast(due), hasPassedToday(due)]).toEqual([isLate, isRefused]);
  });
});
