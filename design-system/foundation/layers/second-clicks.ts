/** In milliseconds. Whoever has seen what came into the place of another thing takes longer to click on it. */
const LONGEST_PAUSE = 500;
/** In pixels: no finger hits a point twice, and what lies beside a small button is further away. */
const LONGEST_WAY = 24;

/**
 * Tells the second click of a double click, and the third: they mean what was there at the first one. The browser's own count
 * does not, since phones give every tap a 1.
 */
export class SecondClicks {
  private last?: MouseEvent;

  /** Asked about every click, in their order. Those of keys, screen readers and code stand for themselves. */
  isSecond(click: MouseEvent): boolean {
    const { last } = this;
    if (click.detail === 0) {
      return false;
    }
    this.last = click;
    return (
      !!last &&
      // The time of the event is that of the finger: a busy page may hear of two slow clicks at once.
      click.timeStamp - last.timeStamp < LONGEST_PAUSE &&
      Math.hypot(click.clientX - last.clientX, click.clientY - last.clientY) < LONGEST_WAY
    );
  }
}
