import { ChangeDetectionStrategy, Component, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { type Group } from '@kavo/model/groups/group';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { SearchInputComponent } from '@kavo/ui/inputs/search/search-input.component';
import { concatMap, count, tap } from 'rxjs';
import { creation } from '../frame/creation';
import { CreationButtonComponent } from '../frame/creation-button.component';
import { goOnTo } from '../frame/go-on-to';
import { adminDialog } from '../frame/admin-dialog';
import { AdminPageComponent } from '../frame/admin-page.component';
import { pageLoad } from '../frame/page-load';
import { PageLoadComponent } from '../frame/page-load.component';
import { SelectionActionsComponent } from '../frame/tables/selection-actions.component';
import { GroupTableComponent } from '../frame/tables/group-table.component';
import { type NewGroup } from './create-group-dialog.component';
import { type GroupAction, groupActions } from './group-actions';
import { GroupDeletionService } from './group-deletion.service';
import { GroupService } from './group.service';
import { MemberChangesService } from './members/member-changes.service';

/** All groups of the tenant. */
@Component({
  selector: 'kavo-group-list',
  imports: [
    AdminPageComponent,
    CreationButtonComponent,
    GroupTableComponent,
    PageLoadComponent,
    SearchInputComponent,
    SelectionActionsComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-admin-dashboard-root>
      <header>
        <h1>{{ 'ADMIN_DASHBOARD.GROUP.groups' | translate }}</h1>
      </header>
      @if (groups.value(); as list) {
        <div class="bar">
          <kavo-selection-actions
            [actions]="selectActions"
            [selectedCount]="selection().length"
            (confirmed)="run($event)"
          />
          <kavo-search-input [(searchTerm)]="searchTerm" />
          <kavo-creation-button
            icon="group_add"
            text="ADMIN_DASHBOARD.GROUP.new"
            [creation]="creation"
            (begin)="create()"
          />
        </div>
        <kavo-group-table
          linkable
          [members]="list"
          [filter]="searchTerm()"
          [displayedColumns]="displayedColumns"
          [actions]="groupActions"
          (selectionChange)="selection.set($event)"
          (submitAction)="run($event)"
        />
      } @else {
        <kavo-page-load [load]="groups" />
      }
    </kavo-admin-dashboard-root>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AdminGroupListComponent {
  private readonly service = inject(GroupService);
  private readonly deletion = inject(GroupDeletionService);
  private readonly dialogs = inject(DialogService);
  private readonly router = inject(Router);
  private readonly route = inject(ActivatedRoute);
  private readonly goOnTo = goOnTo();

  protected readonly creation = creation(
    this.service.creation,
    (draft?: NewGroup) =>
      this.dialogs.modal<unknown, NewGroup>(
        () => import('./create-group-dialog.component').then((m) => m.CreateGroupDialogComponent),
        draft,
        adminDialog,
      ),
    (group) => this.service.addGroup(group),
  );

  private readonly table = viewChild(GroupTableComponent);
  private readonly actions = viewChild(SelectionActionsComponent);

  protected readonly displayedColumns = ['select', 'avatar', 'name', 'memberCount', 'actions'];
  protected readonly groupActions = groupActions;
  protected readonly selectActions = groupActions.filter(({ value }) => value === 'remove');

  protected readonly groups = pageLoad(
    () => undefined,
    () => this.service.getGroups(),
  );
  protected readonly searchTerm = signal('');
  protected readonly selection = signal<readonly Group[]>([]);

  constructor() {
    // Members may still be coming and going after their page was left.
    inject(MemberChangesService)
      .answers$.pipe(
        concatMap(({ groupId }) =>
          this.service.getGroupByIdWithoutPessimisticUpdate(groupId).pipe(reportAndComplete()),
        ),
        takeUntilDestroyed(),
      )
      .subscribe((group) =>
        this.groups.value.update((groups) => groups?.map((each) => (each.id === group.id ? group : each))),
      );
  }

  protected run(action: GroupAction): void {
    if (action === 'remove') {
      this.delete();
    } else {
      const page = action === 'settings' ? 'configuration' : 'members';
      void this.router.navigate([this.selection()[0]?.id, page], { relativeTo: this.route });
    }
  }

  protected create(): void {
    this.creation.start().subscribe((group) => {
      this.groups.value.update((groups) => [...(groups ?? []), group]);
      this.goOnTo(`/admin-dashboard/groups/${group.id}/configuration`);
    });
  }

  private delete(): void {
    const groups = this.selection();
    // Nothing is confirmed twice; those that stay can be chosen again.
    this.selection.set([]);
    this.deletion
      .delete(groups)
      .pipe(
        tap((deletedId) => {
          this.groups.value.update((list) => list?.filter(({ id }) => id !== deletedId));
          this.actions()?.reset();
          this.table()?.resetSelectionModel(groups);
        }),
        count(),
      )
      .subscribe((deleted) => deleted === 0 && this.table()?.tellSelection());
  }
}
