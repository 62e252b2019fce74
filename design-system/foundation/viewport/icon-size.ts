import { getDesktopMediaQuery } from './get-desktop-media-query';

/**
 * Keeps an icon that a caller has handed to an element at the size that fits the text beside it. The element
 * calls `follow` when it enters the page, `apply` after each render and `release` when it leaves the page.
 */
export class IconSize {
  private desktop?: MediaQueryList;

  constructor(private readonly findIcon: () => Element | null | undefined) {}

  follow() {
    this.desktop = getDesktopMediaQuery();
    this.desktop.addEventListener('change', this.apply);
    this.apply();
  }

  readonly apply = () => {
    this.findIcon()?.setAttribute('size', this.desktop?.matches ? '20' : '24');
  };

  release() {
    this.desktop?.removeEventListener('change', this.apply);
  }
}
