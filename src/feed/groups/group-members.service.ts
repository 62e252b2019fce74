import { inject, Injectable } from '@angular/core';
import { type GroupMembersUpdate } from '@kavo/model/groups/group.requests';
import { type GroupRole } from '@kavo/model/groups/group';
import { GroupsActions } from '@kavo/store/groups/groups.actions';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { answerToChange } from '@kavo/users/members/change-answer';
import { type MembersSource } from '@kavo/users/members/members-source';
import { Actions } from '@ngrx/effects';
import { map, type Observable, switchMap, take, withLatestFrom } from 'rxjs';

/** Lets the dialogs about members work on a group. */
@Injectable({ providedIn: 'root' })
export class GroupMembersService {
  private readonly groups = inject(GroupsFacade);
  private readonly actions = inject(Actions);

  sourceFor(groupId: string): MembersSource {
    return {
      texts: 'GROUP',
      titleKey: 'GROUP.titleGroupMemberList',
      pickerTitleKey: 'GROUP.EDIT_GROUP.title',
      plainRole: 'member',
      getPage: (query) => this.groups.requestGroupMembers$({ ...query, groupId }),
      add: (memberIds) => this.add(groupId, memberIds),
      setRole: (id, role) =>
        this.change(groupId, { members: [{ id, role: role as GroupRole }], updateType: 'REPLACE' }),
      remove: (id) => this.change(groupId, { members: [{ id }], updateType: 'DELETE' }),
    };
  }

  private add(groupId: string, memberIds: string[]): Observable<void> {
    const params = { members: memberIds.map((id) => ({ id })), updateType: 'ADD' } as const;
    const count$ = this.groups.getGroupById(groupId).pipe(map((group) => group?.memberCount));
    return count$.pipe(
      take(1),
      switchMap((formerCount) =>
        this.groups.updateGroupMembersReq$(groupId, params).pipe(
          withLatestFrom(count$),
          map(([, count]) => {
            // Otherwise a live update has told the new number before the answer.
            if (count === formerCount) {
              this.groups.addGroupMembers(groupId, memberIds.length);
            }
          }),
        ),
      ),
    );
  }

  /** The store tells how it ended, and the user if it failed. */
  private change(groupId: string, params: GroupMembersUpdate): Observable<void> {
    return answerToChange(
      this.actions,
      params,
      () => this.groups.updateGroupMember(groupId, params),
      GroupsActions.groupMemberUpdated,
      GroupsActions.groupMemberRemoved,
      GroupsActions.manageGroupMemberError,
    );
  }
}
