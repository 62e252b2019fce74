/*
 * A component with an empty template: it draws nothing and holds no state.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';

@Component({
  selector: 'kavo-menu-item-configuration',
  template: ``,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemConfigurationComponent {}
