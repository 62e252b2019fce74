import { ChangeDetectionStrategy, Component } from '@angular/core';
import { RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { AdminPageComponent } from '../frame/admin-page.component';

@Component({
  selector: 'kavo-configuration',
  imports: [AdminPageComponent, RouterLink, RouterLinkActive, RouterOutlet, TranslatePipe],
  template: `
    <kavo-admin-dashboard-root>
      <header>
        <h1>{{ 'ADMIN_DASHBOARD.CONFIGURATION.config' | translate }}</h1>
      </header>
      <nav class="tab-bar" [attr.aria-label]="'ADMIN_DASHBOARD.CONFIGURATION.config' | translate">
        <a routerLink="notification" routerLinkActive ariaCurrentWhenActive="page">
          {{ 'ADMIN_DASHBOARD.CONFIGURATION.notification' | translate }}
        </a>
      </nav>
      <router-outlet />
    </kavo-admin-dashboard-root>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ConfigurationComponent {}
