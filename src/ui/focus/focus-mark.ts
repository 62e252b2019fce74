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
    const distance = (element: Element) => Math.abs(topOf(element) - this.top);
    return [...document.querySelectorAll<HTMLElement>(`${LINKS}, button`)]
      .filter((each) => nameOf(each) === this.name && !each.closest('[inert]'))
      .sort((one, other) => distance(one) - distance(other))[0];
  }
}

const topOf = (element: Element) => element.getBoundingClientRect().top;

function nameOf(element: Element): string {
  const words = element.getAttribute('aria-label') ?? element.textContent ?? '';
  // Times and counts go on meanwhile.
  return element.getAttribute('data-path') ?? element.getAttribute('href') ?? words.replace(/\d+/g, '');
}
