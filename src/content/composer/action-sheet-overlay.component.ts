import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Dims the page of a phone behind the action sheet. */
@Component({
  selector: 'kavo-action-sheet-overlay',
  template: '',
  styles: `
    :host {
      position: fixed;
      inset: 0;
      background: var(--backdrop);
      user-select: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActionSheetOverlayComponent {}
