import { getDesktopMediaQuery } from './get-desktop-media-query';

type Icon = Element | null | undefined;

/** The icons in a slot: pictures and faces have sizes of their own. */
export function slottedIcons(host: Element, slot: string): Element[] {
  return [...host.querySelectorAll(`:scope > [slot="${slot}"]`)].filter(({ localName }) =>
    localName.startsWith('vorno-icon-'),
  );
}

/**
 * Keeps one or several icons at the size that fits the text beside them. The element calls `follow` when it enters
 * the page, `apply` after its first or each render and `release` when it leaves the page.
 */
export class IconSize {
  private desktop?: MediaQueryList;

  /** `fixed` may name a size that holds on all devices. */
  constructor(
    private readonly findIcons: () => Icon | readonly Icon[],
    private readonly fixed?: () => number | undefined,
  ) {}

  follow() {
    this.desktop = getDesktopMediaQuery();
    this.desktop.addEventListener('change', this.apply);
    this.apply();
  }

  readonly apply = () => {
    const size = this.fixed?.() ?? (this.desktop?.matches ? 20 : 24);
    for (const icon of [this.findIcons()].flat() as Icon[]) {
      icon?.setAttribute('size', `${size}`);
    }
  };

  release() {
    this.desktop?.removeEventListener('change', this.apply);
  }
}
