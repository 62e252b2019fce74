import { getDesktopMediaQuery } from './get-desktop-media-query';

/**
 * Keeps an icon at the size that fits the text beside it. The element calls `follow` when it enters the page, `apply`
 * after its first or each render and `release` when it leaves the page.
 */
export class IconSize {
  private desktop?: MediaQueryList;

  /** `fixed` may name a size that holds on all devices. */
  constructor(
    private readonly findIcon: () => Element | null | undefined,
    private readonly fixed?: () => number | undefined,
  ) {}

  follow() {
    this.desktop = getDesktopMediaQuery();
    this.desktop.addEventListener('change', this.apply);
    this.apply();
  }

  readonly apply = () => {
    this.findIcon()?.setAttribute('size', `${this.fixed?.() ?? (this.desktop?.matches ? 20 : 24)}`);
  };

  release() {
    this.desktop?.removeEventListener('change', this.apply);
  }
}
