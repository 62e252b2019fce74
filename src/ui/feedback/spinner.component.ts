/*
 * Draws a ring as an SVG circle with one dash on its outline. Pixel sizes are turned into units of
 * a view box of 100 by 100, and the mode decides whether the dash follows `value` or is a fixed
 * arc that CSS turns. The drawing is hidden from screen readers, so the text beside it has to tell
 * them.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';

/** Turns while something is under way, or shows how far it is. */
@Component({
  selector: 'kavo-spinner',
  template: `
    <svg
      aria-hidden="true"
      viewBox="0 0 100 100"
      [attr.width]="diameter()"
      [attr.height]="diameter()"
      [class.turning]="mode() === 'indeterminate'"
    >
      <circle
        cx="50"
        cy="50"
        pathLength="100"
        [attr.r]="50 - stroke() / 2"
        [attr.stroke-width]="stroke()"
        [attr.stroke-dasharray]="drawn() + ' 100'"
      />
    </svg>
  `,
  styles: `
    :host {
      display: block;
      color: var(--theme-color-secondary-text);
    }

    :host(.primary) {
      color: var(--theme-color-primary-text);
    }

    :host(.warn) {
      color: var(--warn);
    }

    svg {
      display: block;
      margin: auto;
      rotate: -90deg;
    }

    circle {
      fill: none;
      stroke: currentcolor;
      transition: stroke-dasharray var(--motion-fade);
    }

    .turning {
      animation: turn 1s linear infinite;
    }

    @keyframes turn {
      to {
        transform: rotate(1turn);
      }
    }

    @media (prefers-reduced-motion: reduce) {
      .turning {
        animation-duration: 4s;
      }
    }
  `,
  host: { '[class]': 'color()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SpinnerComponent {
  readonly color = input<'primary' | 'accent' | 'secondary' | 'warn'>('accent');
  readonly mode = input<'determinate' | 'indeterminate'>('indeterminate');
  /** Percent, when determinate. */
  readonly value = input(0);
  /**
   * In px like `diameter`, not in units of the view box.
   */
  readonly strokeWidth = input(1);
  readonly diameter = input(22);

  /**
   * 1 px at a diameter of 22 is about 4.5 units. The template takes half of that off the radius,
   * leaving about 47.7, so that the line stays inside the box.
   */
  protected readonly stroke = computed(() => (this.strokeWidth() / this.diameter()) * 100);
  /**
   * Percent of the ring, since `pathLength` counts the outline as 100: 75 leaves a quarter open,
   * without which turning could not be seen.
   */
  protected readonly drawn = computed(() => (this.mode() === 'determinate' ? this.value() : 75));
}
