import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type icons from './icons.json';

/** An icon of `icons.json`; a name that ends in "-fill" is for what is on. */
export type IconName = keyof typeof icons;

/** In milliseconds. */
const FIRST_WAIT = 1000;

/** What an SVG `<use>` refers to. */
export const iconAddress = (name: IconName): string => `/assets/icons.svg#${name}`;

/**
 * An icon in the colour and size of its text (24 px, `s` 20 px, `xs` 16 px), hidden from screen readers: whatever it
 * means is said beside it. The class `way` mirrors arrows in languages that are read from right to left.
 */
@Component({
  selector: 'kavo-icon',
  template: `<svg aria-hidden="true" focusable="false">
    <use [attr.href]="address()" (error)="tryAgain($event)" />
  </svg>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IconComponent {
  readonly name = input.required<IconName>();

  protected readonly address = computed(() => iconAddress(this.name()));
  private failures = 0;

  /** A browser asks for a file that did not come only when it is told the address once more. */
  protected tryAgain({ target }: Event): void {
    const wait = FIRST_WAIT * 2 ** this.failures++;
    setTimeout(() => (target as SVGUseElement).setAttribute('href', this.address()), wait);
  }
}
