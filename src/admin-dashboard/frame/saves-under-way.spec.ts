import { allSaved, keepSaving } from './saves-under-way';

afterEach(() => vi.useRealTimers());

it('lists wait for what is being saved, but not for a server that does not answer', async () => {
  vi.useFakeTimers();
  keepSaving(new Promise(() => undefined));
  let isWaiting = true;
  void allSaved().then(() => (isWaiting = false));
  await vi.advanceTimersByTimeAsync(4000);
  expect(isWaiting).toBe(true);
  await vi.advanceTimersByTimeAsync(2000);
  expect(isWaiting).toBe(false);
});
