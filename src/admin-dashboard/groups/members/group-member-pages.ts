import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { PaginationStore } from '@kavo/core/paged-search/pagination-store';
import { type GroupMember, type GroupRole } from '@kavo/model/groups/group';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { map, tap } from 'rxjs';
import { MEMBER_BATCH_SIZE } from '../group.service';
import { type MemberChange } from './member-changes.service';
import { memberSearch } from './member-search';

/** The people of a group, or those who are not in it, in large pages. Provided by the view that lists them. */
@Injectable()
export class GroupMemberPages extends PaginationStore<GroupMember> {
  private readonly groups = inject(GroupsFacade);

  /** Nothing before the first answer. */
  readonly results = toSignal(this.results$, { initialValue: [] });
  readonly hasMore = toSignal(this.hasMore$);
  readonly term = toSignal(this.searchTerm$, { initialValue: '' });
  readonly loading = toSignal(this.loading$, { initialValue: false });
  readonly hasFailed = toSignal(this.hasFailed$, { initialValue: false });

  open(groupId: string, filter: 'MEMBER' | 'NON_MEMBER'): void {
    this.connect({
      selectId: ({ id }) => id,
      onLocalFilter: (members, term) => [...memberSearch.find(members, term)],
      onSearch: ({ searchTerm, cursor: after }) =>
        this.groups
          .requestGroupMembers$({
            groupId,
            count: MEMBER_BATCH_SIZE,
            after,
            searchTerm,
            filter,
            adminsFirst: filter === 'MEMBER',
          })
          .pipe(
            tap(({ members }) => memberSearch.prepare(members)),
            map(({ members, cursor }) => ({
              results: members,
              hasMore: cursor.has_more,
              cursor: cursor.after,
              searchTerm,
            })),
          ),
    });
  }

  /** Shows what has been done with some people. Whoever reads far down in a large group stays there. */
  takeChange(people: readonly GroupMember[], change: MemberChange): void {
    if (this.results().length <= MEMBER_BATCH_SIZE) {
      this.loadFirstPage();
      return;
    }
    const ids = new Set(people.map(({ id }) => id));
    const role: GroupRole = change === 'appoint' ? 'admin' : 'member';
    this.changeItems((members) => {
      switch (change) {
        case 'add':
          return [...members.filter(({ id }) => !ids.has(id)), ...people.map((user) => ({ ...user, role }))];
        case 'remove':
          return members.filter(({ id }) => !ids.has(id));
        default:
          return members.map((member) => (ids.has(member.id) ? { ...member, role } : member));
      }
    });
  }
}
