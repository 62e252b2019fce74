/** In pixels from the lower edge of a film. */
const PLAYER_CONTROLS = 80;

export const pointerOf = (event: MouseEvent | TouchEvent) => ('touches' in event ? event.touches[0]! : event);

/** Whether a finger moves a text, a table or pages by so much, which are not at their end in that direction. */
export function scrolls(event: TouchEvent, x: number, y: number): boolean {
  const path = event.composedPath();
  return path.slice(0, path.indexOf(event.currentTarget!)).some((target) => {
    if (!(target instanceof HTMLElement) || !/auto|scroll/.test(getComputedStyle(target).overflow)) {
      return false;
    }
    const { scrollLeft, scrollTop, clientWidth, clientHeight, scrollWidth, scrollHeight } = target;
    const [by, before, after] =
      Math.abs(x) > Math.abs(y)
        ? [x, scrollLeft, scrollWidth - clientWidth - scrollLeft]
        : [y, scrollTop, scrollHeight - clientHeight - scrollTop];
    return by < 0 ? before > 1 : after > 1;
  });
}

/** There a drag sets the time or the volume. */
export function isOnPlayerControls(event: MouseEvent | TouchEvent): boolean {
  const [target] = event.composedPath();
  return (
    target instanceof HTMLMediaElement &&
    pointerOf(event).clientY > target.getBoundingClientRect().bottom - PLAYER_CONTROLS
  );
}
