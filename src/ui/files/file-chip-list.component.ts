/*
 * Lays out the chips put into it in a wrapping row, 8 px apart.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';

@Component({
  selector: 'kavo-file-chip-list',
  template: `<ng-content />`,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileChipListComponent {}
