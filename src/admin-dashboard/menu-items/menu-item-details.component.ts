import { ChangeDetectionStrategy, Component } from '@angular/core';
import { RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { AdminPageComponent } from '../frame/admin-page.component';

@Component({
  selector: 'kavo-menu-item-details',
  imports: [AdminPageComponent, RouterLink, RouterLinkActive, RouterOutlet, TranslatePipe],
  template: `
    <kavo-admin-dashboard-root>
      <nav class="tab-bar" [attr.aria-label]="'ADMIN_DASHBOARD.MENU_ITEM.name' | translate">
        <a routerLink="configuration" routerLinkActive ariaCurrentWhenActive="page">
          {{ 'ADMIN_DASHBOARD.MENU_ITEM.settings' | translate }}
        </a>
        <a routerLink="visibility" routerLinkActive ariaCurrentWhenActive="page">
          {{ 'ADMIN_DASHBOARD.MENU_ITEM.visibility' | translate }}
        </a>
      </nav>
      <router-outlet />
    </kavo-admin-dashboard-root>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemDetailsComponent {}
