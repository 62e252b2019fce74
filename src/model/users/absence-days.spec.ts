import { endOfDay, startOfDay } from 'date-fns';
import { firstDayOf, lastDayOf } from './absence-days';

afterEach(() => vi.unstubAllEnvs());

it.each([
  ['Pacific/Honolulu', 'Pacific/Auckland'],
  ['Pacific/Auckland', 'Pacific/Honolulu'],
  ['Europe/London', 'Europe/Athens'],
  ['Asia/Kolkata', 'America/Los_Angeles'],
])('an absence written in %s has the same days in %s', (there, here) => {
  vi.stubEnv('TZ', there);
  const [start, end] = [startOfDay(new Date(2024, 11, 24)), endOfDay(new Date(2024, 11, 26))];
  vi.stubEnv('TZ', here);
  expect([firstDayOf(start), lastDayOf(end)]).toEqual([new Date(2024, 11, 24), new Date(2024, 11, 26)]);
});
