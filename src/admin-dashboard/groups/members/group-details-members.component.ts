import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { SearchInputComponent } from '@kavo/ui/inputs/search/search-input.component';
import { filter, startWith, switchMap, tap } from 'rxjs';
import { wideAdminDialog } from '../../frame/admin-dialog';
import { SelectionActionsComponent } from '../../frame/tables/selection-actions.component';
import { GroupService, MAX_USER_PAYLOAD, MEMBER_BATCH_SIZE } from '../group.service';
import { GroupMemberPages } from './group-member-pages';
import { type MemberAction, membersActions } from './member-actions';
import { MemberChangesService } from './member-changes.service';
import { type MemberRow } from './member-search';
import { UserTableComponent } from './user-table.component';

/** Who belongs to the open group, and as what. */
@Component({
  selector: 'kavo-group-details-members',
  imports: [
    IconComponent,
    L10nNumberPipe,
    SearchInputComponent,
    SelectionActionsComponent,
    SpinnerComponent,
    TranslatePipe,
    UserTableComponent,
  ],
  providers: [GroupMemberPages],
  template: `
    <div class="bar">
      <kavo-selection-actions
        [actions]="actions"
        [selectedCount]="selection().length"
        (confirmed)="run($event)"
      />
      <span role="status" class="progress-of-change num">
        @if (wish(); as wish) {
          <kavo-spinner
            [mode]="wish.done() ? 'determinate' : 'indeterminate'"
            [value]="(100 * wish.done()) / wish.ids.size"
            [strokeWidth]="2"
          />
          @if (wish.ids.size > payload) {
            {{
              'ADMIN_DASHBOARD.GROUP.progress'
                | translate: { done: wish.done() | l10nNumber, all: wish.ids.size | l10nNumber }
            }}
          }
        }
      </span>
      <kavo-search-input [searchTerm]="pages.term()" (searchTermChange)="pages.updateSearchTerm($event)" />
      <button type="button" class="btn primary" (click)="add()">
        <kavo-icon name="person_add" />{{ 'ADMIN_DASHBOARD.GENERAL.add' | translate }}
      </button>
    </div>
    <kavo-user-table
      [members]="pages.results()"
      [filter]="pages.term()"
      [displayedColumns]="displayedColumns"
      [actions]="actions"
      [hasMore]="pages.hasMore()"
      [isLoading]="pages.loading()"
      [hasFailed]="pages.hasFailed()"
      [memberCount]="shownCount()"
      (selectionChange)="selection.set($event)"
      (submitAction)="run($event)"
      (scrolledToBottom)="pages.loadMore()"
      (retry)="pages.retry()"
    />
  `,
  styles: `
    :host {
      flex: 1;
      display: flex;
      flex-direction: column;
    }

    .progress-of-change {
      display: flex;
      align-items: center;
      gap: 8px;
      color: var(--text-medium);
      font: var(--font-small);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupDetailsMembersComponent {
  private readonly groups = inject(GroupService);
  private readonly changes = inject(MemberChangesService);
  private readonly dialogs = inject(DialogService);
  protected readonly pages = inject(GroupMemberPages);

  private readonly table = viewChild.required(UserTableComponent);
  private readonly selectionActions = viewChild.required(SelectionActionsComponent);

  protected readonly actions = membersActions;
  protected readonly payload = MAX_USER_PAYLOAD;
  protected readonly displayedColumns = [
    'select',
    'avatarId',
    'firstName',
    'lastName',
    'department',
    'username',
    'role',
    'actions',
  ];

  /** This page stands only where a group is open. */
  private readonly groupId = untracked(this.groups.selectedGroup)?.id ?? '';
  private readonly memberCount = signal(untracked(this.groups.selectedGroup)?.memberCount);
  protected readonly shownCount = computed(() => {
    if (!this.pages.term()) {
      return this.memberCount();
    }
    const { length } = this.pages.results();
    return length < MEMBER_BATCH_SIZE ? length : null;
  });
  protected readonly selection = signal<readonly MemberRow[]>([]);
  /** The oldest one that is not fulfilled yet. */
  protected readonly wish = computed(() =>
    this.changes.wishes().find(({ groupId }) => groupId === this.groupId),
  );

  constructor() {
    this.pages.open(this.groupId, 'MEMBER');
    this.changes.answers$
      .pipe(
        filter(({ groupId }) => groupId === this.groupId),
        tap(({ change, people }) => {
          if (people) {
            this.pages.takeChange(people, change);
          } else {
            this.pages.loadFirstPage();
          }
        }),
        startWith(undefined),
        switchMap(() =>
          // After a failure the former count stays.
          this.groups.getGroupByIdWithoutPessimisticUpdate(this.groupId).pipe(reportAndComplete()),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(({ memberCount }) => this.memberCount.set(memberCount));
  }

  protected run(action: MemberAction): void {
    const people = this.selection();
    this.changes.change(this.groupId, people, action);
    this.table().resetSelectionModel(people);
    this.selectionActions().reset();
  }

  protected add(): void {
    this.dialogs
      .modal<unknown, MemberRow[]>(
        () => import('./group-add-members-dialog.component').then((m) => m.GroupAddMembersDialogComponent),
        { groupId: this.groupId, selection: this.changes.takeUnadded(this.groupId) },
        wideAdminDialog,
      )
      .afterClosed()
      .subscribe((people) => people && this.changes.change(this.groupId, people, 'add'));
  }
}
