import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { hardReload } from '@kavo/platform/page/hard-reload';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { AppSelectors } from '@kavo/store/app-state/app.selectors';
import { Store } from '@ngrx/store';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { SpinnerComponent } from './spinner.component';

/** In milliseconds. A page that is still there then stays: the browser asks first while something is being saved. */
const LONGEST_FAREWELL = 5000;

/** Says that a newer build of the app is there, and loads it on request. */
@Component({
  selector: 'kavo-banner',
  imports: [SpinnerComponent, TranslatePipe],
  template: `
    @if (isUpdateAvailable()) {
      <div class="strip" animate.enter="unfold" animate.leave="fold">
        <span>{{ 'BANNER.newVersionAvailable' | translate }}</span>
        @if (isLoading()) {
          <kavo-spinner />
        } @else {
          <button type="button" (click)="onClick($event)">{{ 'BANNER.load' | translate }}</button>
        }
      </div>
    }
  `,
  styles: `
    .strip {
      display: flex;
      align-items: center;
      min-height: 54px;
      padding: 4px 8px 4px 16px;
      background: var(--white);
      box-shadow:
        inset 0 1px var(--gray-200),
        inset 0 -1px var(--gray-200);
      color: var(--gray-500);
      font: var(--font-small);
    }

    span {
      flex: 1;
    }

    button,
    kavo-spinner {
      min-width: 81px;
    }

    button {
      min-height: 36px;
      padding-inline: 12px;
      border-radius: var(--radius-pill);
      color: var(--theme-color-primary-text);
      font: var(--font-caption);
      font-weight: 600;
      letter-spacing: 1px;
      text-align: center;
      text-transform: uppercase;

      &:active {
        background: var(--gray-200);
      }
    }

    @media (hover: hover) {
      button:hover {
        background: var(--gray-100);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BannerComponent {
  protected readonly isUpdateAvailable = inject(Store).selectSignal(AppSelectors.selectAppUpdateAvailable);
  protected readonly isLoading = signal(false);

  protected onClick(event: Event): void {
    stopEvent(event);
    this.isLoading.set(true);
    void hardReload().then(() => setTimeout(() => this.isLoading.set(false), LONGEST_FAREWELL));
  }
}
