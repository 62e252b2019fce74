/*
 * Draws falling snow as a fixed set of round elements, each with random values that the template
 * hands to one shared CSS animation. After that the browser does all the moving, and no timer or
 * change detection is involved.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';

const FLAKES = 100;

/**
 * A random 0.25 makes `between(8, 20)` 11; the upper bound itself is not reached.
 */
const between = (least: number, most: number) => least + Math.random() * (most - least);

/** Falls over the page that it stands on. */
@Component({
  selector: 'kavo-snow',
  template: `
    @for (flake of flakes; track $index) {
      <i
        [style.inset-inline-start.%]="flake.place"
        [style.width.px]="flake.size"
        [style.opacity]="flake.opacity"
        [style.--drift.px]="flake.drift"
        [style.animation-duration.s]="flake.duration"
        [style.animation-delay.s]="-flake.lead"
      ></i>
    }
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      z-index: 1;
      overflow: hidden;
      pointer-events: none;
      container-type: size;
    }

    i {
      position: absolute;
      top: -10px;
      aspect-ratio: 1;
      border-radius: 50%;
      background: white;
      box-shadow: 0 0 2px rgb(25 26 28 / 30%);
      animation: fall linear infinite;
    }

    @keyframes fall {
      to {
        transform: translate(var(--drift), calc(100cqh + 20px));
      }
    }

    @media (prefers-reduced-motion: reduce) {
      :host {
        display: none;
      }
    }
  `,
  host: { 'aria-hidden': 'true' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SnowComponent {
  /**
   * Drawn once per instance, so a flake keeps its values.
   */
  protected readonly flakes = Array.from({ length: FLAKES }, () => {
    // Kept in a constant because the lead must come from the same duration: 4 s of 10 s start a
    // flake 40% down its way.
    const duration = between(8, 20);
    return {
      place: between(0, 100),
      size: between(3, 8),
      opacity: between(0.5, 1),
      drift: between(-35, 35),
      duration,
      // They are all over the page already when it opens.
      lead: between(0, duration),
    };
  });
}
