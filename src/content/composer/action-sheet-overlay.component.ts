import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Dims the page of a phone behind the action sheet. */
@Component({
  selector: 'kavo-action-sheet-overlay',
  template: '',
  styles: `
    :host {
      /* Up from the composer, since panes that are moved by a transform would catch what is fixed. */
      position: absolute;
      inset: calc(-100 * var(--vh)) 0 0;
      background: var(--backdrop);
      user-select: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActionSheetOverlayComponent {}
