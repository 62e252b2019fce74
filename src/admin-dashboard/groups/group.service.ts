import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { untilAnswered } from '@kavo/core/http/load-patiently';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Group, type GroupMember } from '@kavo/model/groups/group';
import { fromGroupDto } from '@kavo/model/groups/group.mapper';
import {
  type GroupMembersUpdate,
  toGroupCreationDto,
  toGroupMembersUpdateDto,
  toGroupUpdateDto,
} from '@kavo/model/groups/group.requests';
import { readAll } from '@kavo/model/read-all';
import { catchError, defer, EMPTY, expand, map, type Observable, switchMap, tap } from 'rxjs';
import { CreationState } from '../frame/creation';
import { OpenedSettings } from '../frame/opened-settings';
import { allSaved } from '../frame/saves-under-way';
import { type NewGroup } from './create-group-dialog.component';

/** Most changes of members in one request. */
export const MAX_USER_PAYLOAD = 1000;
/** How many members are loaded at a time. */
export const MEMBER_BATCH_SIZE = 2000;

type Member = Pick<GroupMember, 'id'>;

/** The groups as administrators read and change them. */
@Injectable({ providedIn: 'root' })
export class GroupService {
  private readonly api = inject(GroupsApiService);
  private readonly snackbars = inject(SnackbarService);

  private readonly settings = new OpenedSettings<Group>(
    (groupId) => this.getGroupByIdWithoutPessimisticUpdate(groupId),
    () => this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true }),
  );
  /** The group whose pages are open, with every change that is being saved; none while it is being loaded. */
  readonly selectedGroup = this.settings.shown;
  readonly refusedSettings = this.settings.refused;

  readonly creation = new CreationState<NewGroup>();

  getGroups(): Observable<Group[]> {
    return defer(allSaved).pipe(
      switchMap(() => this.api.getGroups()),
      map((groups) => readAll(groups, (dto) => fromGroupDto(dto))),
    );
  }

  /** Tells of a failure by itself, and ends without a group then. */
  addGroup(group: Partial<Group> & Pick<Group, 'name'>): Observable<Group> {
    return this.api.createGroup(toGroupCreationDto(group)).pipe(
      map((dto) => fromGroupDto(dto)),
      catchError((error: unknown) => {
        const status = error instanceof HttpErrorResponse ? error.statusText : String(error);
        console.error(`Creation of Group failed with error: ${status}`);
        this.snackbars.dispatchError('ADMIN_DASHBOARD.GROUP.error', { withTranslation: true });
        return EMPTY;
      }),
    );
  }

  deleteGroupById(groupId: string): Observable<Group> {
    return this.api.deleteGroup(groupId).pipe(
      tap(() => this.settings.forget(groupId)),
      map((dto) => fromGroupDto(dto)),
    );
  }

  /** Selects the group. */
  getGroupById(groupId: string): Observable<Group> {
    return this.settings.open(groupId);
  }

  getGroupByIdWithoutPessimisticUpdate(groupId: string): Observable<Group> {
    return this.api.getGroup(groupId).pipe(map((dto) => fromGroupDto(dto)));
  }

  /** Saves some settings of a group that was opened. */
  saveSettings(groupId: string, change: Partial<Group>): void {
    this.settings.save(groupId, change, (group) => this.updateGroup(group));
  }

  saveMemberCanPublish(groupId: string, memberCanPublish: boolean): void {
    this.settings.save(groupId, { memberCanPublish }, () =>
      this.membersCanPublish(groupId, memberCanPublish),
    );
  }

  /** Who may publish has a request of its own. */
  membersCanPublish(groupId: string, canPublish: boolean): Observable<Group> {
    return this.api.updateRole(groupId, canPublish).pipe(map((dto) => fromGroupDto(dto)));
  }

  updateGroup(group: Group): Observable<Group> {
    return this.api.updateGroupV2(group.id, toGroupUpdateDto(group)).pipe(map((dto) => fromGroupDto(dto)));
  }

  /** Emits how many are done after each request; so do the two below. */
  addMembers(groupId: string, users: readonly Member[]): Observable<number> {
    return this.manageMembers(groupId, users, (members) => ({ members, updateType: 'ADD' }));
  }

  manageRole(groupId: string, users: readonly Member[], isAdmin: boolean): Observable<number> {
    const role = isAdmin ? 'admin' : 'member';
    return this.manageMembers(groupId, users, (members) => ({
      members: members.map(({ id }) => ({ id, role })),
      updateType: 'REPLACE',
    }));
  }

  removeMember(groupId: string, users: readonly Member[]): Observable<number> {
    return this.manageMembers(groupId, users, (members) => ({ members, updateType: 'DELETE' }));
  }

  /**
   * One request after another, each with as many as one may hold. The server answers how many of them it has done; the next
   * request begins behind those. Where it does none, the rest has failed.
   */
  private manageMembers(
    groupId: string,
    users: readonly Member[],
    toUpdate: (slice: Member[]) => GroupMembersUpdate,
  ): Observable<number> {
    const sendFrom = (offset: number): Observable<number> =>
      this.api
        .updateGroupMembers(
          groupId,
          toGroupMembersUpdateDto(toUpdate(users.slice(offset, offset + MAX_USER_PAYLOAD))),
        )
        .pipe(
          untilAnswered({ retryLimit: 5 }),
          map((count) => {
            if (!(count > 0)) {
              throw new Error(`The server has changed only ${offset} of ${users.length} members`);
            }
            return Math.min(offset + count, users.length);
          }),
        );
    return defer(() => sendFrom(0)).pipe(expand((done) => (done < users.length ? sendFrom(done) : EMPTY)));
  }
}
