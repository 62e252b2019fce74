/*
 * Draws a grey bar with a moving sheen inside a host box that takes the shape and size of what is
 * awaited. With a fixed width the host itself gets the pixels; with a random one the host fills
 * its line and the bar inside gets the drawn length.
 */
import { ChangeDetectionStrategy, Component, computed, input, type OnInit } from '@angular/core';
import { type RandomWidthConfig, RandomWidthPipe } from './random-width.pipe';

/**
 * In px. It also serves `widths` as the sign that no width was given.
 */
const DEFAULT_SIZE = 48;

/** Stands where content will be, in its shape. */
@Component({
  selector: 'kavo-skeleton',
  imports: [RandomWidthPipe],
  template: `
    <div
      class="bar"
      [style.width]="widthMode() === 'random' ? (widths() | randomWidth) : widthSize() + 'px'"
    ></div>
  `,
  styles: `
    :host {
      display: block;
      max-width: 100%;
    }

    :host(.circle) {
      border-radius: 50%;
    }

    :host(.square) {
      border-radius: 22%;
    }

    .bar {
      max-width: 100%;
      height: 100%;
      border-radius: inherit;
      background: linear-gradient(
          90deg,
          transparent 25%,
          color-mix(in srgb, var(--white) 40%, transparent) 50%,
          transparent 75%
        )
        0 0 / 200% 100% var(--gray-100);
      animation: sweep 2s ease infinite;
    }

    @keyframes sweep {
      to {
        background-position: -200% 0;
      }
    }

    @media (prefers-reduced-motion: reduce) {
      .bar {
        animation: none;
      }
    }
  `,
  host: {
    '[class]': 'shape()',
    '[style.width]': "widthMode() === 'fixed' ? widthSize() + 'px' : '100%'",
    '[style.height.px]': 'heightSize()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SkeletonComponent implements OnInit {
  readonly shape = input<'circle' | 'square' | 'rectangle'>('circle');
  readonly widthSize = input(DEFAULT_SIZE);
  readonly heightSize = input(DEFAULT_SIZE);
  readonly widthMode = input<'fixed' | 'random'>('fixed');

  /**
   * The default width counts as not given and yields 50 to 80 percent of the host; 200 yields 150
   * to 200 px. The computed object stays the same until the width changes, so the pure pipe does
   * not draw again and the bar does not jump at each change detection.
   */
  protected readonly widths = computed<RandomWidthConfig>(() =>
    this.widthSize() === DEFAULT_SIZE
      ? { minWidth: 50, maxWidth: 80, unit: '%' }
      : { minWidth: this.widthSize() - 50, maxWidth: this.widthSize(), unit: 'px' },
  );

  ngOnInit(): void {
    // Inputs have no bound values in the constructor yet, hence the check in this hook, which runs
    // once.
    if (this.shape() !== 'rectangle' && this.widthSize() !== this.heightSize()) {
      throw new Error('Skeleton component must have the same sizes when shape is "circle" or "square"!');
    }
  }
}
