/*
 * Renders a translated failure text and a retry button in a region with the status role. It loads
 * nothing itself: a click only emits `retry`, and the host decides what is loaded again and when
 * this element goes.
 */
import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

/** Stands where a list would be that could not be loaded. */
@Component({
  selector: 'kavo-load-failed',
  imports: [TranslatePipe],
  template: `
    <p>{{ 'GLOBAL.loadFailed' | translate }}</p>
    <button type="button" class="btn text" (click)="retry.emit()">
      {{ 'MAINTENANCE.button' | translate }}
    </button>
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      gap: 16px;
      padding: 32px 24px;
      color: var(--text-medium);
      text-align: center;
    }
  `,
  host: { role: 'status' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoadFailedComponent {
  readonly retry = output();
}
