/*
 * Shows one menu item, found by the id in the address, as a record with tabs. The load has a
 * shared service open the item, and the page reads it back from that service's signal instead of
 * from the load. Whether the item has a start date decides where the way back leads, which tabs
 * there are and whether it can be deleted. After a deletion the shared service forgets the item
 * before the page returns to the list.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { goOnTo } from '../frame/go-on-to';
import { DeletionService } from '../frame/deletion.service';
import { pageLoad } from '../frame/page-load';
import { RecordPageComponent, type RecordTab } from '../frame/record-page.component';
import { MenuItemService } from './menu-item.service';
import { OpenedMenuItemService } from './opened-menu-item.service';
import { asIcon } from './settings/menu-item-icon-names';

/**
 * The paths are the same words that the menu of the list appends to an item's address, so the two
 * have to change together.
 */
const settings: RecordTab = { path: 'configuration', text: 'ADMIN_DASHBOARD.MENU_ITEM.settings' };
const visibility: RecordTab = { path: 'visibility', text: 'ADMIN_DASHBOARD.MENU_ITEM.visibility' };

/** One entry of the menu: its settings and who sees it. A door of the advent calendar has only settings. */
@Component({
  selector: 'kavo-menu-item-details',
  imports: [IconComponent, RecordPageComponent],
  template: `
    <kavo-record-page
      [back]="isDoor() ? '/admin-dashboard/advent' : '/admin-dashboard/menu-item'"
      [deletion]="isDoor() ? undefined : 'ADMIN_DASHBOARD.MENU_ITEM.delete'"
      [load]="load"
      [record]="item()"
      [tabs]="isDoor() ? doorTabs : tabs"
      (delete)="confirmDeleteDialog($event)"
    >
      @if (!isDoor() && asIcon(item()?.icon); as icon) {
        <span class="lead"><kavo-icon [name]="icon" /></span>
      }
    </kavo-record-page>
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
  /**
   * A start date marks a door, just as in MenuItemService. While no item is there this is false,
   * so until a door has come its page has the tabs and the way back of a menu entry.
   */
  protected readonly isDoor = computed(() => !!this.item()?.startDate);
  /**
   * Only the state of loading is taken from here. The item itself comes through the shared
   * service, so whatever changes it there shows up on this page as well.
   */
  protected readonly load = pageLoad(this.id, (id) => this.opened.open(id));
  /**
   * Both lists are made once, so the binding gets the same array at each check.
   */
  protected readonly tabs = [settings, visibility];
  protected readonly doorTabs = [settings];
  protected readonly asIcon = asIcon;

  /**
   * The template offers deletion for menu entries but not for doors, which is why the way back is
   * fixed.
   */
  protected confirmDeleteDialog(item: MenuItem): void {
    this.deletion
      .delete([item], {
        question: 'ADMIN_DASHBOARD.MENU_ITEM.remove_dialog',
        send: (id) => this.menuItems.removeMenuItem(id),
      })
      .subscribe((id) => {
        // Without this the shared service would still hold an item that the server no longer has.
        this.opened.forget(id);
        this.goOnTo('/admin-dashboard/menu-item');
      });
  }
}
