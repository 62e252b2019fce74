import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { type Group } from '@kavo/model/groups/group';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { map } from 'rxjs';
import { pageLoad } from '../../frame/page-load';
import { PageLoadComponent } from '../../frame/page-load.component';
import { GroupTableComponent } from '../../frame/tables/group-table.component';
import { PickingDialogComponent } from '../../frame/tables/picking-dialog.component';
import { GroupService } from '../../groups/group.service';

/** Closes with groups whose members are to see a menu item, in the order in which they were picked. */
@Component({
  selector: 'kavo-menu-item-add-group-dialog',
  imports: [GroupTableComponent, PageLoadComponent, PickingDialogComponent],
  template: `
    <kavo-picking-dialog
      title="ADMIN_DASHBOARD.MENU_ITEM.VISIBILITY.assign"
      [count]="selection().length"
      [viewSelectionOnly]="viewSelectionOnly()"
      [(searchTerm)]="searchTerm"
      (viewSelectionOnlyChange)="tabChanged($event)"
      (picked)="dialog.close(selection())"
    >
      @if (groups.value(); as list) {
        <kavo-group-table
          [border]="false"
          [members]="list"
          [filter]="searchTerm()"
          [displayedColumns]="displayedColumns"
          [viewSelectionOnly]="viewSelectionOnly()"
          (selectionChange)="selection.set($event)"
        />
      } @else {
        <kavo-page-load [load]="groups" />
      }
    </kavo-picking-dialog>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemAddGroupDialogComponent {
  protected readonly dialog = inject<DialogReference<unknown, Group[]>>(DialogReference);
  private readonly service = inject(GroupService);
  private readonly data = inject(DIALOG_DATA) as { groups: readonly Group[] };

  /** Those that the item lacks. */
  protected readonly groups = pageLoad(
    () => this.data,
    ({ groups }) =>
      this.service
        .getGroups()
        .pipe(map((all) => all.filter(({ id }) => !groups.some((assigned) => assigned.id === id)))),
  );
  protected readonly displayedColumns = ['select', 'avatar', 'name', 'memberCount'];
  protected readonly selection = signal<Group[]>([]);
  protected readonly searchTerm = signal('');
  protected readonly viewSelectionOnly = signal(false);

  protected tabChanged(viewSelectionOnly: boolean): void {
    this.viewSelectionOnly.set(viewSelectionOnly);
    this.searchTerm.set('');
  }
}
