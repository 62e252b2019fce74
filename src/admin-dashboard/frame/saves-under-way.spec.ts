import { allSaved, keepSaving } from './saves-under-way';

afterEach(() => vi.useRealTimers());

it('lists wait for what is being saved, but not for long, and are loaded once more when it is', async () => {
  vi.useFakeTimers();
  let answer: () => void = () => undefined;
  keepSaving(new Promise<void>((resolve) => (answer = resolve)));
  const load = vi.fn();
  allSaved().subscribe(load);
  await vi.advanceTimersByTimeAsync(4000);
  expect(load).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(2000);
  expect(load).toHaveBeenCalledTimes(1);
  answer();
  await vi.advanceTimersByTimeAsync(6000);
  expect(load).toHaveBeenCalledTimes(2);

  allSaved().subscribe(load);
  await vi.advanceTimersByTimeAsync(6000);
  expect(load).toHaveBeenCalledTimes(3);
});
