/*
 * Shows people in a table while their list still comes in batches, and tells the parent when the
 * next batch is needed. Rows and loading state come in as inputs; the base class supplies the
 * shown rows, the wanted sort and the selection view. The table view reports the last index back
 * into a signal, and an effect weighs that index against the loading state to emit the request.
 * Nothing is loaded here: the parent has to answer the outputs by changing the inputs.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { TextService } from '@kavo/translations/text.service';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { BaseTableComponent, type Column, type Sort } from '../../frame/tables/base-table';
import { TableCellDirective } from '../../frame/tables/table-cell.directive';
import { TableViewComponent } from '../../frame/tables/table-view.component';
import { MEMBER_BATCH_SIZE } from '../group.service';
import { type MemberRow, memberSearch } from './member-search';

/** So many rows before the last one more are asked for. */
const LEAD = 5;

/**
 * People of a list that is loaded bit by bit. Its columns are "select", "avatarId", "firstName", "lastName", "department",
 * "username", "role" and "actions".
 */
@Component({
  selector: 'kavo-user-table',
  imports: [
    LoadFailedComponent,
    SpinnerComponent,
    TableCellDirective,
    TableViewComponent,
    UserAvatarComponent,
  ],
  template: `
    <kavo-base-table
      [table]="this"
      [count]="viewSelectionOnly() ? undefined : (memberCount() ?? null)"
      [canSelectAll]="canSelectAll()"
      [searchTerm]="searchTerm()"
      [awaitsRows]="!viewSelectionOnly() && (isLoading() || hasMore() !== false || hasFailed())"
      (lastIndexChange)="lastIndex.set($event)"
    >
      <ng-template kavoCell="avatarId" let-user><kavo-user-avatar size="medium" [user]="user" /></ng-template>
      @if (viewSelectionOnly()) {
        <!-- All of them are there. -->
      } @else if (hasFailed()) {
        <kavo-load-failed (retry)="retry.emit()" />
      } @else if (isLoading()) {
        <div class="loading"><kavo-spinner [diameter]="36" [strokeWidth]="4" /></div>
      }
    </kavo-base-table>
  `,
  styles: `
    :host {
      display: contents;
    }

    .loading {
      position: absolute;
      inset: 0;
      display: grid;
      place-items: center;
      pointer-events: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserTableComponent<Action extends string = string> extends BaseTableComponent<
  MemberRow,
  Action
> {
  /** Unknown until the first rows have come. */
  readonly hasMore = input<boolean>();
  /**
   * No batch is asked for while this is true. When it turns false the effect runs again, so a
   * batch that brings too few matches is followed by the next request without any scrolling.
   */
  readonly isLoading = input(false);
  /** The next rows cannot be loaded. */
  readonly hasFailed = input(false);
  /** How many there are in all: null where nobody knows, nothing as long as it is being asked for. */
  readonly memberCount = input<number | null>();
  /** What the rows were searched for before they came here. */
  readonly searchTerm = input<string>();
  /**
   * Asks for the next batch. It also comes without scrolling, when a search leaves few rows or a
   * sort waits for the rest.
   */
  readonly scrolledToBottom = output<true>();
  readonly retry = output();

  private readonly texts = inject(TextService);

  readonly label = 'List of all users';
  protected readonly search = memberSearch;
  protected readonly allColumns: readonly Column<MemberRow>[] = [
    { id: 'select', width: '100px' },
    { id: 'avatarId', width: '64px' },
    {
      id: 'firstName',
      header: 'ADMIN_DASHBOARD.GROUP.firstName',
      width: 'minmax(0, 1fr)',
      sortBy: ({ firstName }) => firstName,
      text: ({ firstName }) => firstName,
    },
    {
      id: 'lastName',
      header: 'ADMIN_DASHBOARD.GROUP.lastName',
      width: 'minmax(0, 1fr)',
      sortBy: ({ lastName }) => lastName,
      text: ({ lastName }) => lastName,
    },
    {
      id: 'department',
      header: 'ADMIN_DASHBOARD.GROUP.department',
      width: 'minmax(0, 1fr)',
      sortBy: ({ profile }) => profile.department,
      text: ({ profile }) => profile.department,
    },
    {
      id: 'username',
      header: 'ADMIN_DASHBOARD.GROUP.username',
      width: 'minmax(0, 1fr)',
      sortBy: ({ username }) => username,
      text: ({ username }) => username,
      leastWindow: 1281,
    },
    {
      id: 'role',
      header: 'ADMIN_DASHBOARD.GROUP.authorization',
      width: 'minmax(0, 1fr)',
      // Everything but "admin" reads as an ordinary member, a missing role too.
      text: ({ role }) =>
        this.texts.get(role === 'admin' ? 'ADMIN_DASHBOARD.GROUP.admin' : 'ADMIN_DASHBOARD.GROUP.member'),
    },
    { id: 'actions', header: 'ADMIN_DASHBOARD.GROUP.actions', width: '72px' },
  ];

  /**
   * Stays at -1 until the table view reports a row. Fewer than five shown rows then count as near
   * the end: -1 + 5 >= 4.
   */
  protected readonly lastIndex = signal(-1);
  /**
   * One loaded person with a username is enough to bring in the column for all.
   */
  private readonly hasUsernames = computed(() => this.members().some(({ username }) => username));
  /**
   * Selecting all needs everybody to be loaded. A count of null passes, because nobody can tell
   * more than that no rows are left; undefined does not, because the answer may still come. A
   * known count has to be below one batch.
   */
  protected readonly canSelectAll = computed(() => {
    const count = this.memberCount();
    return !this.hasMore() && (count === null || (count !== undefined && count < MEMBER_BATCH_SIZE));
  });

  constructor() {
    super();
    // Runs again whenever a signal it has read changes. With 20 shown rows, a last index of 15 is
    // near the end (15 + 5 >= 20) and 14 is not. The shown rows count, not the loaded ones, so a
    // narrow search keeps loading until it has enough matches or nothing is left.
    effect(() => {
      const isEndNear = this.lastIndex() + LEAD >= this.shownRows().length;
      // Only in the order of the server rows can be added at the end.
      const isSorted = this.wantedSort() !== undefined;
      // Before the first rows hasMore is undefined and nothing is asked for. A failure has to
      // block too: otherwise the end of the failed load would start the next one at once, over and
      // over.
      const canLoad = this.hasMore() && !this.isLoading() && !this.hasFailed();
      // A wanted sort fetches batch after batch wherever the user has scrolled to, until hasMore
      // is false. The selection needs no loading, as its rows are already here.
      if (canLoad && !this.viewSelectionOnly() && (isEndNear || isSorted)) {
        this.scrolledToBottom.emit(true);
      }
    });
  }

  /**
   * This order stays in force while another sort still waits for the missing people.
   */
  protected override get initialSort(): Sort {
    return { column: 'firstName', isDescending: false };
  }

  /**
   * Tells the base class whether it may sort the rows itself. Sorting a part would put later
   * batches in the wrong places, so a sort by last name waits here until hasMore is no longer
   * true, or until only the selection is shown.
   */
  protected override isComplete(): boolean {
    return this.viewSelectionOnly() || !this.hasMore();
  }

  protected override isUsed({ id }: Column<MemberRow>): boolean {
    return id !== 'username' || this.hasUsernames();
  }
}
