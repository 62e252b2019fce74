import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';
import { goOnTo } from '../frame/go-on-to';
import { AdminPageComponent } from '../frame/admin-page.component';
import { DeletionService } from '../frame/deletion.service';
import { pageLoad } from '../frame/page-load';
import { PageLoadComponent } from '../frame/page-load.component';
import { MenuItemService } from './menu-item.service';
import { OpenedMenuItemService } from './opened-menu-item.service';

/** One entry of the menu: its settings and who sees it. A door of the advent calendar has only settings. */
@Component({
  selector: 'kavo-menu-item-details',
  imports: [
    AdminPageComponent,
    IconComponent,
    PageLoadComponent,
    RouterLink,
    RouterLinkActive,
    RouterOutlet,
    TranslatePipe,
  ],
  template: `
    <kavo-admin-dashboard-root>
      @if (item(); as item) {
        <header>
          <a class="btn text" [routerLink]="'/admin-dashboard/' + (item.startDate ? 'advent' : 'menu-item')">
            <kavo-icon class="way" name="arrow_back" />{{ 'ADMIN_DASHBOARD.GENERAL.back' | translate }}
          </a>
          @if (!item.startDate && iconOf(item); as icon) {
            <span class="lead"><kavo-icon [name]="icon" /></span>
          }
          <h1 dir="auto">{{ item.name }}</h1>
          @if (!item.startDate) {
            <button type="button" class="btn text danger" (click)="confirmDeleteDialog(item)">
              <kavo-icon name="delete_forever" />{{ 'ADMIN_DASHBOARD.MENU_ITEM.delete' | translate }}
            </button>
          }
        </header>
        <nav class="tab-bar" [attr.aria-label]="item.name">
          <a routerLink="configuration" routerLinkActive ariaCurrentWhenActive="page">
            {{ 'ADMIN_DASHBOARD.MENU_ITEM.settings' | translate }}
          </a>
          @if (!item.startDate) {
            <a routerLink="visibility" routerLinkActive ariaCurrentWhenActive="page">
              {{ 'ADMIN_DASHBOARD.MENU_ITEM.visibility' | translate }}
            </a>
          }
        </nav>
        <router-outlet />
      } @else {
        <kavo-page-load [load]="load" />
      }
    </kavo-admin-dashboard-root>
  `,
  styles: `
    .lead {
      width: 40px;
      height: 40px;
      background: var(--gray-200);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemDetailsComponent {
  /** From the address. */
  readonly id = input.required<string>();

  private readonly menuItems = inject(MenuItemService);
  private readonly opened = inject(OpenedMenuItemService);
  private readonly deletion = inject(DeletionService);
  private readonly goOnTo = goOnTo();

  /** Not the one that was open before. */
  protected readonly item = computed(() => {
    const item = this.opened.item();
    return item?.id === this.id() ? item : undefined;
  });
  protected readonly load = pageLoad(this.id, (id) => this.opened.open(id));

  protected confirmDeleteDialog(item: MenuItem): void {
    this.deletion
      .delete([item], {
        question: 'ADMIN_DASHBOARD.MENU_ITEM.remove_dialog',
        send: (id) => this.menuItems.removeMenuItem(id),
      })
      .subscribe(() => this.goOnTo('/admin-dashboard/menu-item'));
  }

  /** Icons are chosen from a list that may grow before this client knows the new ones. */
  protected iconOf({ icon }: MenuItem): IconName | undefined {
    return icon as IconName | undefined;
  }
}
