import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { type Group, type GroupMember } from '@kavo/model/groups/group';
import { fromGroupMemberDto } from '@kavo/model/groups/group.mapper';
import { type GroupMembersUpdate, toGroupMembersUpdateDto } from '@kavo/model/groups/group.requests';
import { mapReactionTypeToDto, type ReactionType } from '@kavo/model/reactions';
import { readAll } from '@kavo/model/read-all';
import { readCursor } from '@kavo/model/read-cursor';
import { type User } from '@kavo/model/users/user';
import { mapReactionUser } from '@kavo/model/users/user.mapper';
import { Store } from '@ngrx/store';
import {
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  first,
  map,
  skip,
  switchMap,
  take,
  type Observable,
} from 'rxjs';
import { splitSearchTerm } from '../users/users.facade';
import { GroupsActions, GroupsApiActions } from './groups.actions';
import { groupsFeature } from './groups.reducer';

interface GroupMembersQuery {
  groupId: string;
  count: number;
  after?: string | null;
  searchTerm?: string | null;
  /** "ALL" also brings people outside the group, who have no role, "NON_MEMBER" only those. */
  filter?: 'MEMBER' | 'NON_MEMBER' | 'ALL';
  adminsFirst?: boolean;
}

/** The groups of the signed-in user. */
@Injectable({ providedIn: 'root' })
export class GroupsFacade {
  private readonly store = inject(Store);
  private readonly api = inject(GroupsApiService);

  /** Emits when other groups than before show their posts in the news, which are then outdated. */
  readonly showPostsGroupsHasChanged$ = this.isFresh().pipe(
    filter(Boolean),
    take(1),
    switchMap(() => this.getShowPostsInNewsfeedHasChanged()),
    skip(1),
  );

  getIsInitialized(): Observable<boolean> {
    return this.store.select(groupsFeature.selectIsInitialized);
  }

  isLoading(): Observable<boolean> {
    return this.store.select(groupsFeature.selectIsLoading);
  }

  hasFailed(): Observable<boolean> {
    return this.store.select(groupsFeature.selectHasFailed);
  }

  isFresh(): Observable<boolean> {
    return this.store.select(groupsFeature.selectIsFresh);
  }

  /** Whether the list can be relied on: the server has told it, or there is no hope that it will. */
  isSettled(): Observable<boolean> {
    return this.store
      .select(groupsFeature.selectGroupsState)
      .pipe(
        map(
          ({ isInitialized, isFresh, isLoading }) =>
            isInitialized && (isFresh || !isLoading || !navigator.onLine),
        ),
      );
  }

  getGroupById(groupId: string): Observable<Group | undefined> {
    return this.getGroupDictionary().pipe(
      map((groups) => groups[groupId]),
      distinctUntilChanged(),
    );
  }

  getGroupDictionary(): Observable<Partial<Record<string, Group>>> {
    return this.store.select(groupsFeature.selectEntities);
  }

  /** Nothing before the cache has been read. */
  getAllGroups(): Observable<Group[]> {
    return this.getIsInitialized().pipe(
      filter(Boolean),
      take(1),
      switchMap(() => this.store.select(groupsFeature.selectAll)),
    );
  }

  /** The newest post first. */
  getSortedGroups(): Observable<Group[]> {
    return this.store.select(groupsFeature.selectSorted);
  }

  getFirstGroupIDInList(): Observable<string | undefined> {
    return this.store.select(groupsFeature.selectFirstId);
  }

  getShowPostsInNewsfeed(groupId: string): Observable<boolean | undefined> {
    return this.getGroupById(groupId).pipe(
      map((group) => group?.showPostsInNewsfeed),
      distinctUntilChanged(),
    );
  }

  getShowPostsInNewsfeedHasChanged(): Observable<number> {
    return this.store.select(groupsFeature.selectCountInNewsfeed);
  }

  getAllGroupsUnreadCount(): Observable<number> {
    return this.store.select(groupsFeature.selectUnreadCount);
  }

  /** Of groups whose posts show in the news. */
  getActiveUnreadCount(): Observable<number> {
    return this.store.select(groupsFeature.selectActiveUnreadCount);
  }

  getGroupUnreadCount(groupId: string): Observable<number> {
    return this.getGroupById(groupId).pipe(map((group) => group?.unreadCount ?? 0));
  }

  newsfeedIsUnread(): Observable<boolean> {
    return this.store.select(groupsFeature.selectNewsfeedIsUnread);
  }

  getNewsfeedUnreadCount(): Observable<number> {
    return this.store.select(groupsFeature.selectNewsfeedUnreadCount);
  }

  requestGroups(): void {
    this.store.dispatch(GroupsActions.groupsRequested());
  }

  /** Emits once the server has sent the list anew or failed to. */
  reloadGroups(): Observable<unknown> {
    return defer(() => {
      this.requestGroups();
      return this.isLoading().pipe(first((isLoading) => !isLoading));
    });
  }

  markGroupAsSeen(groupId: string, postSequenceNumber: number): void {
    this.store.dispatch(GroupsActions.groupSeen({ groupId, postSequenceNumber }));
  }

  decrementGroupUnreadCount(groupId: string, postId: string): void {
    this.store.dispatch(GroupsActions.groupUnreadCountDecremented({ groupId, postId }));
  }

  markNewsfeedAsSeen(): void {
    this.store.dispatch(GroupsActions.markedNewsfeedAsSeen());
  }

  removeGroupMember(groupId: string, memberId: string): void {
    this.store.dispatch(GroupsActions.groupMemberRemoved({ groupId, memberId }));
  }

  addGroupMembers(groupId: string, membersCount: number): void {
    this.store.dispatch(GroupsActions.groupMembersAdded({ groupId, membersCount }));
  }

  muteGroup(groupId: string, notificationOff: boolean): void {
    this.store.dispatch(GroupsActions.muteGroup({ groupId, notificationOff }));
  }

  updateGroup(groupId: string, changes: Partial<Group>): void {
    this.store.dispatch(GroupsApiActions.updateGroup({ groupId, changes }));
  }

  updateGroupMember(groupId: string, params: GroupMembersUpdate): void {
    this.store.dispatch(GroupsActions.updateGroupMember({ groupId, params }));
  }

  joinOpenGroup(group: Group): void {
    this.store.dispatch(GroupsActions.joinOpenGroup({ group }));
  }

  leaveOpenGroup(group: Group): void {
    this.store.dispatch(GroupsActions.leaveOpenGroup({ group }));
  }

  requestGroupMembers$({
    groupId,
    count,
    after,
    searchTerm,
    filter = 'MEMBER',
    adminsFirst = false,
  }: GroupMembersQuery): Observable<{ members: GroupMember[]; cursor: CursorDTO }> {
    return this.api
      .getGroupMembersV2(groupId, count, after, 'FIRSTNAME', splitSearchTerm(searchTerm), filter, adminsFirst)
      .pipe(
        map(({ members, cursor }) => ({
          members: readAll(members, fromGroupMemberDto),
          cursor: readCursor(cursor),
        })),
      );
  }

  requestUserReactions$(
    { groupId, id, reactionType }: { groupId: string; id: string; reactionType?: ReactionType },
    count: number,
    after?: string | null,
    searchTerm?: string | null,
  ): Observable<{ users: User[]; cursor: CursorDTO }> {
    return this.api
      .getPostReactions(
        groupId,
        id,
        count,
        reactionType && mapReactionTypeToDto(reactionType),
        after,
        'FIRSTNAME',
        splitSearchTerm(searchTerm),
      )
      .pipe(
        map(({ users, cursor }) => ({ users: readAll(users, mapReactionUser), cursor: readCursor(cursor) })),
      );
  }

  /** The store learns of it by `addGroupMembers`. */
  updateGroupMembersReq$(groupId: string, params: GroupMembersUpdate): Observable<number> {
    return this.api.updateGroupMembers(groupId, toGroupMembersUpdateDto(params));
  }

  /** Whom one may mention in the group's posts. */
  getUsersForMentions({ id, ...query }: Omit<GroupMembersQuery, 'groupId'> & { id?: string }): Observable<{
    users: GroupMember[];
    cursor: CursorDTO;
  }> {
    return id
      ? this.requestGroupMembers$({ ...query, groupId: id }).pipe(
          map(({ members, cursor }) => ({ users: members, cursor })),
        )
      : EMPTY;
  }
}
