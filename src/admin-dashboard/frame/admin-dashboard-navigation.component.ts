import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { WEB_ORIGIN } from '@kavo/core/environment.tokens';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { environment } from '@kavo/platform/environment/build';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { getNavigationItems } from './navigation-items';

/** The pages of the admin area, as entries of its drawer. */
@Component({
  selector: 'kavo-admin-dashboard-navigation',
  imports: [IconComponent, RouterLink, RouterLinkActive, TranslatePipe],
  template: `
    <nav aria-label="Admin Dashboard">
      @for (item of navigationItems; track item.link) {
        @if (item.isCustomOpen) {
          <a class="entry" target="_blank" rel="noopener" [href]="item.link">
            <kavo-icon [name]="item.icon" />{{ item.label | translate }}
          </a>
        } @else {
          <a
            #link="routerLinkActive"
            class="entry"
            routerLinkActive
            ariaCurrentWhenActive="page"
            [routerLink]="item.link"
          >
            <kavo-icon [name]="(link.isActive && item.currentIcon) || item.icon" />{{
              item.label | translate
            }}
          </a>
        }
      }
    </nav>
  `,
  styleUrl: './drawer-entry.scss',
  styles: `
    nav {
      display: grid;
      gap: 4px;
      padding: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AdminDashboardNavigationComponent {
  protected readonly navigationItems = getNavigationItems(inject(RuntimeConfigService), {
    origin: inject(WEB_ORIGIN),
    roadmapAddress: environment.roadmapAddress,
  });
}
