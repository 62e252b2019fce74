const LINKS = 'a[href], [data-path]';

/**
 * Finds again what had the focus on a page that is drawn anew: by where it leads, or by its words, and among several by its place
 * on the screen.
 */
export class FocusMark {
  constructor(
    /** The surest first. */
    private readonly names: readonly string[],
    readonly isLink = true,
    private readonly top = 0,
  ) {}

  /** None where nothing to press has the focus. */
  static ofFocused(): FocusMark | undefined {
    const focused = document.activeElement;
    const element = focused?.closest(LINKS) ?? focused?.closest('button');
    return element ? new FocusMark(namesOf(element), element.matches(LINKS), topOf(element)) : undefined;
  }

  find(): HTMLElement | undefined {
    const all = [...document.querySelectorAll<HTMLElement>(`${LINKS}, button`)].filter(
      (each) => !each.closest('[inert]'),
    );
    const distance = (element: Element) => Math.abs(topOf(element) - this.top);
    return this.names
      .map((name) => all.filter((each) => namesOf(each).includes(name)))
      .find((found) => found.length > 0)
      ?.sort((one, other) => distance(one) - distance(other))[0];
  }
}

const topOf = (element: Element) => element.getBoundingClientRect().top;

function namesOf(element: Element): string[] {
  const address = element.getAttribute('data-path') ?? element.getAttribute('href');
  // Times and counts go on meanwhile.
  const words = (element.getAttribute('aria-label') ?? element.textContent ?? '').replace(/\d+/g, '');
  if (address === null) {
    return [words];
  }
  // The entry of an area leads to what was open there last.
  return element.closest('nav') ? [address, words] : [address];
}
