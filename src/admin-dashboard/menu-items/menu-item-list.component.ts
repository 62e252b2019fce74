import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { AdminPageComponent } from '../frame/admin-page.component';

@Component({
  selector: 'kavo-menu-item-list',
  imports: [AdminPageComponent, TranslatePipe],
  template: `
    <kavo-admin-dashboard-root>
      <header>
        <h1>{{ 'ADMIN_DASHBOARD.MENU_ITEM.name' | translate }}</h1>
      </header>
    </kavo-admin-dashboard-root>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemListComponent {}
