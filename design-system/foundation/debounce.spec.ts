import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { debounce } from './debounce';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it.each([
  ['the last call, once the burst is over', false, [[140, 'last']]],
  ['the first call at once', true, [[0, 'first']]],
])('runs for %s', (_, immediate, expected) => {
  const runs: unknown[] = [];
  const start = Date.now();
  const call = debounce((text: string) => runs.push([Date.now() - start, text]), 100, immediate);

  void call('first');
  vi.advanceTimersByTime(40);
  void call('last');
  vi.advanceTimersByTime(1000);
  expect(runs).toEqual(expected);

  void call('next burst');
  vi.advanceTimersByTime(1000);
  expect(runs).toHaveLength(2);
});
