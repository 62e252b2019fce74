/*
 * Turns the service's connectivity stream into a signal and unfolds a line with a spinner while it
 * is true. The element with the status role stays in the page and only its paragraph comes and
 * goes, because a live region has to exist before its text changes to be announced reliably.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { NetworkBannerService } from './network-banner.service';
import { SpinnerComponent } from './spinner.component';

/** At the top of a list, while it may not be up to date because the connection is lost. */
@Component({
  selector: 'kavo-network-banner',
  imports: [SpinnerComponent, TranslatePipe],
  template: `
    <div role="status">
      @if (isActive()) {
        <p animate.enter="unfold" animate.leave="fold"><kavo-spinner />{{ 'BANNER.network' | translate }}</p>
      }
    </div>
  `,
  styles: `
    p {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 10px;
      min-height: 54px;
      padding: 4px 16px;
      background: var(--white);
      box-shadow:
        inset 0 1px var(--gray-200),
        inset 0 -1px var(--gray-200);
      color: var(--text-medium);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NetworkBannerComponent {
  /**
   * Undefined until the stream has emitted, which the template treats like false. `toSignal`
   * subscribes at once and unsubscribes with the component.
   */
  protected readonly isActive = toSignal(inject(NetworkBannerService).connectivityIssuePresent$);
}
