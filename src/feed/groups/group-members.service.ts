import { inject, Injectable } from '@angular/core';
import { type GroupMembersUpdate } from '@kavo/model/groups/group.requests';
import { type GroupRole } from '@kavo/model/groups/group';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { GroupsActions } from '@kavo/store/groups/groups.actions';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { CancellableChanges } from '@kavo/store/cancellable-changes.service';
import { type MembersSource } from '@kavo/users/members/members-source';
import { map, type Observable, switchMap, take, withLatestFrom } from 'rxjs';

/** Lets the dialogs about members work on a group. */
@Injectable({ providedIn: 'root' })
export class GroupMembersService {
  private readonly groups = inject(GroupsFacade);
  private readonly changes = inject(CancellableChanges);
  private readonly realTime = inject(RealTimeFacade);

  sourceFor(groupId: string): MembersSource {
    return {
      texts: 'GROUP.MEMBERS',
      titleKey: 'GROUP.titleGroupMemberList',
      pickerTitleKey: 'GROUP.EDIT_GROUP.title',
      plainRole: 'member',
      getPage: (query) => this.groups.requestGroupMembers$({ ...query, groupId }),
      add: (memberIds) => this.add(groupId, memberIds),
      setRole: (id, role, cancelled$) =>
        this.change(
          groupId,
          { members: [{ id, role: role as GroupRole }], updateType: 'REPLACE' },
          cancelled$,
        ),
      remove: (id, cancelled$) =>
        this.change(groupId, { members: [{ id }], updateType: 'DELETE' }, cancelled$),
    };
  }

  private add(groupId: string, memberIds: string[]): Observable<void> {
    const params = { members: memberIds.map((id) => ({ id })), updateType: 'ADD' } as const;
    const count$ = this.groups.getGroupById(groupId).pipe(map((group) => group?.memberCount));
    return count$.pipe(
      take(1),
      switchMap((formerCount) =>
        this.groups.updateGroupMembersReq$(groupId, params).pipe(
          withLatestFrom(count$, this.realTime.getSocketIsOpen),
          map(([, count, isLive]) => {
            // Otherwise a live update has told the new number before the answer.
            if (!isLive || count === formerCount) {
              this.groups.addGroupMembers(groupId, memberIds.length);
            }
          }),
        ),
      ),
    );
  }

  /** The store tells how it ended, and the user if it failed. */
  private change(
    groupId: string,
    params: GroupMembersUpdate,
    cancelled$: Observable<unknown>,
  ): Observable<void> {
    return this.changes.send(
      params,
      cancelled$,
      () => this.groups.updateGroupMember(groupId, params),
      GroupsActions.groupMemberUpdated,
      GroupsActions.groupMemberRemoved,
      GroupsActions.manageGroupMemberError,
    );
  }
}
