import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { MEMBER_BATCH_SIZE } from '../group.service';
import { PickingDialogComponent } from '../../frame/tables/picking-dialog.component';
import { GroupMemberPages } from './group-member-pages';
import { type MemberRow } from './member-search';
import { UserTableComponent } from './user-table.component';

/** Closes with people who are to join a group. Those who are chosen stay chosen from one search to the next. */
@Component({
  selector: 'kavo-group-add-members-dialog',
  imports: [PickingDialogComponent, UserTableComponent],
  providers: [GroupMemberPages],
  template: `
    <kavo-picking-dialog
      title="ADMIN_DASHBOARD.GENERAL.add"
      [count]="selection().length"
      [searchTerm]="viewSelectionOnly() ? filter() : pages.term()"
      [viewSelectionOnly]="viewSelectionOnly()"
      (searchTermChange)="search($event)"
      (viewSelectionOnlyChange)="changeTab($event)"
      (picked)="dialog.close(selection())"
    >
      <kavo-user-table
        [border]="false"
        [members]="pages.results()"
        [filter]="filter()"
        [displayedColumns]="displayedColumns"
        [initialSelection]="data.selection"
        [viewSelectionOnly]="viewSelectionOnly()"
        [hasMore]="pages.hasMore()"
        [isLoading]="pages.loading()"
        [hasFailed]="pages.hasFailed()"
        [memberCount]="shownCount()"
        [searchTerm]="pages.term()"
        (selectionChange)="selection.set($event)"
        (scrolledToBottom)="pages.loadMore()"
        (retry)="pages.retry()"
      />
    </kavo-picking-dialog>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupAddMembersDialogComponent {
  protected readonly dialog = inject<DialogReference<unknown, readonly MemberRow[]>>(DialogReference);
  protected readonly data = inject(DIALOG_DATA) as { groupId: string; selection: readonly MemberRow[] };
  protected readonly pages = inject(GroupMemberPages);

  protected readonly displayedColumns = [
    'select',
    'avatarId',
    'firstName',
    'lastName',
    'department',
    'username',
  ];
  protected readonly selection = signal(this.data.selection);
  protected readonly viewSelectionOnly = signal(false);
  /** Finds somebody among those who are chosen; the others are searched by the server. */
  protected readonly filter = signal('');
  protected readonly shownCount = computed(() => {
    const { length } = this.pages.results();
    return length < MEMBER_BATCH_SIZE ? length : null;
  });

  constructor() {
    this.pages.open(this.data.groupId, 'NON_MEMBER');
  }

  protected changeTab(viewSelectionOnly: boolean): void {
    this.viewSelectionOnly.set(viewSelectionOnly);
    this.filter.set('');
  }

  protected search(term: string): void {
    if (this.viewSelectionOnly()) {
      this.filter.set(term);
    } else {
      this.pages.updateSearchTerm(term);
    }
  }
}
