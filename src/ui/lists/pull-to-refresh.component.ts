/*
 * Shows how far a list is pulled, from pixel values that the service replays. Below 5 percent of
 * the threshold the host is hidden; from there an icon fades in and turns. Beyond 100 the icon
 * stays until the finger lets go, which sets the value back to exactly 100 and brings the spinner.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { SpinnerComponent } from '../feedback/spinner.component';
import { IconComponent } from '../icon/icon.component';
import { PullToRefreshService } from './pull-to-refresh.service';

/** Follows the finger that pulls a list down, and turns until the list is fresh. */
@Component({
  selector: 'kavo-pull-to-refresh',
  imports: [IconComponent, SpinnerComponent],
  template: `
    @if (isRefreshing()) {
      <kavo-spinner [strokeWidth]="2" />
    } @else if (percent() >= 5) {
      <kavo-icon name="refresh" [style.rotate]="turn()" [style.opacity]="percent() / 100" />
    }
  `,
  styles: `
    :host {
      position: absolute;
      top: -24px;
      left: calc(50% - 18px);
      z-index: calc(var(--nav-z-index) + 1);
      display: grid;
      place-items: center;
      width: 36px;
      height: 36px;
      border-radius: 50%;
      background: var(--white);
      border: var(--floating-edge);
      box-shadow: var(--shadow-m);
      color: var(--theme-color-secondary-text);
    }

    :host(.refreshing) {
      transition: transform 0.15s ease-in;
    }

    :host(.hidden) {
      display: none;
    }

    kavo-icon {
      font-size: 28px;
    }
  `,
  host: {
    'aria-hidden': 'true',
    '[style.transform]': 'shift()',
    '[class.refreshing]': 'isRefreshing()',
    '[class.hidden]': 'percent() < 5',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PullToRefreshComponent {
  private readonly service = inject(PullToRefreshService);

  protected readonly shift = toSignal(this.service.transformRefresher$);
  protected readonly percent = toSignal(this.service.pullingDistanceInPercent$, { initialValue: 0 });
  /**
   * Equality, not `>=`: a pull of 100 whole pixels counts as 100.01, so a finger on its way
   * doesn't pass for a refresh.
   */
  protected readonly isRefreshing = computed(() => this.percent() === 100);
  /**
   * At 50 percent this is 180deg; the cap of 540 is reached at 150 percent, where the shift ends
   * too.
   */
  protected readonly turn = computed(() => `${Math.min(3.6 * this.percent(), 540)}deg`);
}
