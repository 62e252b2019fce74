/**
 * Lets a burst of calls end in one: with the last call's arguments once no call has come for `wait`
 * milliseconds or, when `immediate`, with the first call's at once.
 */
export function debounce<This, Args extends unknown[]>(
  run: (this: This, ...args: Args) => unknown,
  wait: number,
  immediate = false,
) {
  let timer: ReturnType<typeof setTimeout> | undefined;

  return async function (this: This, ...args: Args): Promise<void> {
    const isFirst = timer === undefined;
    clearTimeout(timer);
    timer = setTimeout(() => {
      timer = undefined;
      if (!immediate) {
        run.apply(this, args);
      }
    }, wait);
    if (immediate && isFirst) {
      run.apply(this, args);
    }
  };
}
