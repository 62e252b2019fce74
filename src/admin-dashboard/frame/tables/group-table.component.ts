import { booleanAttribute, ChangeDetectionStrategy, Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { type Group } from '@kavo/model/groups/group';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { GroupAvatarComponent } from '@kavo/ui/people/group-avatar.component';
import { BaseTableComponent, type Column } from './base-table';
import { RowSearch } from './row-search';
import { TableCellDirective } from './table-cell.directive';
import { TableViewComponent } from './table-view.component';

/** Its columns are "select", "avatar", "name", "memberCount" and "actions". */
@Component({
  selector: 'kavo-group-table',
  imports: [GroupAvatarComponent, L10nNumberPipe, RouterLink, TableCellDirective, TableViewComponent],
  template: `
    <kavo-base-table [table]="this">
      <ng-template kavoCell="avatar" let-group
        ><kavo-group-avatar size="medium" [group]="group"
      /></ng-template>
      <ng-template kavoCell="name" let-group>
        @if (linkable()) {
          <a class="cut" dir="auto" [routerLink]="group.id">{{ group.name }}</a>
        } @else {
          <span class="cut" dir="auto">{{ group.name }}</span>
        }
      </ng-template>
      <ng-template kavoCell="memberCount" let-group>{{ group.memberCount | l10nNumber }}</ng-template>
    </kavo-base-table>
  `,
  styles: `
    :host {
      display: contents;
    }

    .cut {
      font: var(--font-strong);
    }

    @media (hover: hover) {
      a:hover {
        text-decoration: underline;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupTableComponent<Action extends string = string> extends BaseTableComponent<Group, Action> {
  /** Names lead to the groups, below the current address. */
  readonly linkable = input(false, { transform: booleanAttribute });

  readonly label = 'List of all groups';
  protected readonly search = new RowSearch<Group>(({ name }) => [name]);
  protected readonly allColumns: readonly Column<Group>[] = [
    { id: 'select', width: '92px' },
    { id: 'avatar', width: '64px' },
    {
      id: 'name',
      header: 'ADMIN_DASHBOARD.GROUP.name',
      width: 'minmax(0, 1fr)',
      sortBy: ({ name }) => name,
    },
    {
      id: 'memberCount',
      header: 'ADMIN_DASHBOARD.GROUP.memberCount',
      width: '9rem',
      sortBy: ({ memberCount }) => memberCount,
      isNumber: true,
    },
    { id: 'actions', header: 'ADMIN_DASHBOARD.GROUP.actions', width: '72px' },
  ];
}
