/*
 * Draws nothing, as its template is empty, and keeps no state.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';

@Component({
  selector: 'kavo-menu-item-visibility',
  template: ``,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemVisibilityComponent {}
