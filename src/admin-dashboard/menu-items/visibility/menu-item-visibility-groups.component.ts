import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { type Group } from '@kavo/model/groups/group';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { SearchInputComponent } from '@kavo/ui/inputs/search/search-input.component';
import { wideAdminDialog } from '../../frame/admin-dialog';
import { pageLoad } from '../../frame/page-load';
import { PageLoadComponent } from '../../frame/page-load.component';
import { GroupTableComponent } from '../../frame/tables/group-table.component';
import { type TableAction } from '../../frame/tables/table-action';
import { OpenedMenuItemService } from '../opened-menu-item.service';

const actions: readonly TableAction<'remove'>[] = [
  { value: 'remove', text: 'ADMIN_DASHBOARD.MENU_ITEM.remove', icon: 'group_remove' },
];

/** The groups whose members see a menu item. */
@Component({
  selector: 'kavo-menu-item-visibility-groups',
  imports: [GroupTableComponent, IconComponent, PageLoadComponent, SearchInputComponent, TranslatePipe],
  template: `
    @if (opened.groups(); as groups) {
      <div class="bar">
        <h2><kavo-icon name="group" />{{ 'ADMIN_DASHBOARD.MENU_ITEM.VISIBILITY.members' | translate }}</h2>
        <kavo-search-input [(searchTerm)]="searchTerm" />
        <button type="button" class="btn primary" (click)="addGroupsDialog(groups)">
          <kavo-icon name="add" />{{ 'ADMIN_DASHBOARD.MENU_ITEM.VISIBILITY.assign' | translate }}
        </button>
      </div>
      <kavo-group-table
        [members]="groups"
        [filter]="searchTerm()"
        [displayedColumns]="displayedColumns"
        [actions]="actions"
        (selectionChange)="selection = $event"
        (submitAction)="remove()"
      />
    } @else {
      <kavo-page-load [load]="load" />
    }
  `,
  styles: `
    :host {
      flex: 1;
      display: flex;
      flex-direction: column;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemVisibilityGroupsComponent {
  readonly itemId = input.required<string>();

  protected readonly opened = inject(OpenedMenuItemService);
  private readonly dialogs = inject(DialogService);

  protected readonly load = pageLoad(this.itemId, (id) => this.opened.openGroups(id));
  protected readonly actions = actions;
  protected readonly displayedColumns = ['avatar', 'name', 'memberCount', 'actions'];
  protected readonly searchTerm = signal('');
  /** The row whose menu was used. */
  protected selection: readonly Group[] = [];

  protected addGroupsDialog(groups: readonly Group[]): void {
    this.dialogs
      .modal<unknown, Group[]>(
        () => import('./menu-item-add-group-dialog.component').then((m) => m.MenuItemAddGroupDialogComponent),
        { groups },
        wideAdminDialog,
      )
      .afterClosed()
      .subscribe((added) => added && this.opened.addGroups(this.itemId(), added));
  }

  protected remove(): void {
    this.selection.forEach(({ id }) => this.opened.removeGroup(this.itemId(), id));
  }
}
