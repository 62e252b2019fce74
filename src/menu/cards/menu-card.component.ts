/*
 * Lays out one tile of the menu on a link or button: icon and badge at the top, texts at the foot,
 * and an optional illustration at the side. The content is projected by the parent, and the inputs
 * only steer the badge, the circle and the background. A picture is written to the host as its
 * background image and turns the text white through a class; without one the plain surface stays.
 * An illustration is detected by CSS alone and makes the card span two columns, until the
 * container is at most 18rem wide; then the card takes one column and the illustration is hidden.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { CountBadgeComponent } from '@kavo/ui/feedback/count-badge.component';

/**
 * Makes a link or a button one tile of the menu. Its content is placed by attributes: `kavoMenuCardIcon`,
 * `kavoMenuCardText` or `kavoMenuCardAdventText`, `kavoMenuCardSecondaryText` and `kavoMenuCardIllustration`, which
 * makes the card wide.
 */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- Links and buttons have to stay what they are.
  selector: 'a[kavo-menu-card], button[kavo-menu-card]',
  imports: [CountBadgeComponent],
  template: `
    <span class="head">
      <span class="circle" [class.filled]="iconBackground()"><ng-content select="[kavoMenuCardIcon]" /></span>
      @if (showBadge() && badgeContent(); as count) {
        <kavo-count-badge [value]="count" />
      }
    </span>
    <span class="texts">
      <span class="text"><ng-content select="[kavoMenuCardText]" /></span>
      <span class="text advent"><ng-content select="[kavoMenuCardAdventText]" /></span>
      <span class="second"><ng-content select="[kavoMenuCardSecondaryText]" /></span>
    </span>
    <span class="illustration"><ng-content select="[kavoMenuCardIllustration]" /></span>
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      flex-direction: column;
      justify-content: space-between;
      width: 100%;
      min-width: 0;
      min-height: var(--menu-item-size);
      padding: var(--menu-card-padding, 12px);
      overflow: hidden;
      border-radius: var(--radius-dialog);
      background: var(--surface) center / cover no-repeat;
      box-shadow: var(--shadow-m);
      font: var(--font-heading);
      text-align: start;
      transition: box-shadow var(--motion-hover);
    }

    :host(:has([kavoMenuCardIllustration])) {
      grid-column: span 2;

      .texts {
        max-width: 56%;
      }

      /* With large text there is one column. */
      @container (max-width: 18rem) {
        grid-column: auto;

        .texts {
          max-width: none;
        }

        .illustration {
          display: none;
        }
      }
    }

    :host([aria-current]) {
      color: var(--theme-color-secondary-text);
    }

    .head {
      display: flex;
      justify-content: space-between;
    }

    .circle {
      display: grid;
      place-items: center;
      width: 48px;
      height: 48px;
      border-radius: 50%;
      color: var(--theme-color-secondary-text);

      &.filled {
        background: var(--gray-100);
      }
    }

    .texts {
      position: relative;
      display: grid;
    }

    .text {
      display: -webkit-box;
      overflow: hidden;
      /* Small enough for the longest words of nearly all languages. */
      font-size: clamp(0.875rem, (var(--menu-item-size) - 24px) / 8.5, 1.125rem);
      line-height: calc(4 / 3);
      overflow-wrap: anywhere;
      hyphens: auto;
      -webkit-line-clamp: 2;
      -webkit-box-orient: vertical;

      /* Shorter words have room, but for very large type, and Firefox would break them all the same. */
      @media (min-width: 20rem) {
        hyphenate-limit-chars: 15;
      }
    }

    .advent {
      font-size: 1.75rem;
      line-height: 1.2;
    }

    .second {
      color: var(--theme-color-secondary-text);
      font: var(--font-small);
    }

    .illustration {
      position: absolute;
      inset-block: 0;
      inset-inline-end: 0;
      pointer-events: none;
      user-select: none;
    }

    :host(.pictured) {
      color: white;

      .filled {
        background: var(--surface);
      }

      .second {
        color: rgb(255 255 255 / 60%);
      }
    }

    :host(.black-text) {
      color: black;
    }

    @media (hover: hover) {
      :host(:hover) {
        box-shadow: 0 0 0 2px var(--theme-color-secondary-text);
      }
    }

    @media (forced-colors: active) {
      :host {
        border: 1px solid;
      }
    }
  `,
  host: {
    '[class.pictured]': '!!picture()',
    '[class.black-text]': '!!picture() && hasBlackText()',
    '[style.background-image]': 'picture()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuCardComponent {
  /** The circle behind the icon. */
  readonly iconBackground = input(true);
  /**
   * Not enough by itself: the template joins it with the count by `&&`, so both have to be truthy
   * before a badge appears. This lets a parent pass the count at all times and switch the badge
   * separately.
   */
  readonly showBadge = input(false);
  /**
   * A count of 0 is falsy and shows no badge, just like undefined; with `showBadge` set, 3 shows a
   * badge with 3. Parents may therefore start with 0 while the real number is still loading.
   */
  readonly badgeContent = input<number>();
  /** A background image as `backgroundImageStyle` gives it; the text on it is white, unless it is said to be black. */
  readonly picture = input<string>();
  /**
   * Has an effect only together with a picture; on a plain card the text colour stays as it is.
   * With both set, the host carries `pictured` and `black-text` at once. The two rules have equal
   * specificity, so black wins just because its rule stands later in the styles, and that order
   * has to be kept. The filled circle and the second line still follow `pictured`.
   */
  readonly hasBlackText = input(false);
}
