const LINKS = 'a[href], [data-path]';

/**
 * Finds again what had the focus on a page that is drawn anew: by where it leads, or by its words, and among several by its place
 * on the screen.
 */
export class FocusMark {
  constructor(
    private readonly name: string,
    readonly isLink = true,
    private readonly top = 0,
  ) {}

  /** None where nothing to press has the focus. */
  static ofFocused(): FocusMark | undefined {
    const focused = document.activeElement;
    const element = focused?.closest(LINKS) ?? focused?.closest('button');
    return element ? new FocusMark(nameOf(element), element.matches(LINKS), topOf(element)) : undefined;
  }

  find(): HTMLElement | undefined {
    const all = [...document.querySelectorAll<HTMLElement>(`${LINKS}, button`)].filter(
      (each) => !each.closest('[inert]'),
    );
    const distance = (element: Element) => Math.abs(topOf(element) - this.top);
    return all
      .filter((each) => nameOf(each) === this.name)
      .sort((one, other) => distance(one) - distance(other))[0];
  }
}

const topOf = (element: Element) => element.getBoundingClientRect().top;

/** Some lead to what was open there last: `data-path` says what remains the same. */
function nameOf(element: Element): string {
  return (
    element.getAttribute('data-path') ??
    element.getAttribute('href') ??
    // Times and counts go on meanwhile.
    (element.getAttribute('aria-label') ?? element.textContent ?? '').replace(/\d+/g, '')
  );
}
