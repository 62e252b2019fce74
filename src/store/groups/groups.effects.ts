import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { ContentApiService } from '@kavo/core-api/content/content-api.service';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { type GroupMembershipDTO } from '@kavo/core-api/groups/groups.dto';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { retryHttp } from '@kavo/core/http/retry-http';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Group, withGroupActor, withGroupSortIndex } from '@kavo/model/groups/group';
import { fromGroupDto, fromGroupRoleDto } from '@kavo/model/groups/group.mapper';
import { toGroupMembersUpdateDto, toGroupUpdateDto } from '@kavo/model/groups/group.requests';
import { readAll } from '@kavo/model/read-all';
import { EPOCH, readCount, readDate } from '@kavo/model/read-field';
import { nowOrAfter } from '@kavo/platform/time/now-or-after';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  catchError,
  concatMap,
  defer,
  exhaustMap,
  filter,
  groupBy,
  interval,
  map,
  merge,
  mergeMap,
  of,
  pipe,
  startWith,
  switchMap,
  take,
  type Observable,
  withLatestFrom,
} from 'rxjs';
import { PostFeedActions } from '../posts/post-feed.actions';
import { createSaveStateEffect } from '../state-cache/save-state.effect';
import { createStateCache } from '../state-cache/state-cache';
import { storedStates } from '../state-cache/stored-states';
import { GroupsActions, GroupsApiActions } from './groups.actions';
import { groupsFeature } from './groups.reducer';
import { GROUPS_FEATURE_KEY, initialGroupsState } from './groups.state';

const RELOAD_PERIOD = 360_000;

@Injectable()
export class GroupsEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly groupsApi = inject(GroupsApiService);
  private readonly usersApi = inject(UsersApiService);
  private readonly contentApi = inject(ContentApiService);
  private readonly realTime = inject(RealTimeFacade);
  private readonly snackbars = inject(SnackbarService);

  private readonly cache = createStateCache(GROUPS_FEATURE_KEY, storedStates.groups, initialGroupsState, [
    'entities',
    'ids',
    'requestCursor',
  ]);
  private readonly initialized$ = this.store
    .select(groupsFeature.selectIsInitialized)
    .pipe(filter(Boolean), take(1));

  /** The user has joined or left a group, and the live channel has not told the store so. */
  private readonly membershipUntold$ = this.actions.pipe(
    ofType(GroupsActions.joinOpenGroupSuccess, GroupsActions.leaveOpenGroupSuccess),
    withLatestFrom(this.store.select(groupsFeature.selectEntities)),
    filter(
      ([{ type, group }, held]) => (type === GroupsActions.joinOpenGroupSuccess.type) !== !!held[group.id],
    ),
  );
  private readonly membershipChanged$ = merge(
    this.actions.pipe(
      ofType(RealTimeActions.groupUpserted, RealTimeActions.groupDeleted, PostFeedActions.groupDeleted),
    ),
    this.membershipUntold$,
  );

  readonly initialize$ = createEffect(() =>
    defer(() => this.cache.loadState()).pipe(
      map((loadedState) => GroupsActions.loadedFromCache({ loadedState })),
    ),
  );

  readonly saveState$ = createSaveStateEffect({
    saveState: this.cache.saveState,
    actionListeners: [GroupsApiActions.loaded],
    store: this.store,
    selectFeature: groupsFeature.selectGroupsState,
    actions: this.actions,
    skipUntilObservable: this.initialized$,
  });

  readonly reload$ = createEffect(() =>
    interval(RELOAD_PERIOD).pipe(map(() => GroupsActions.groupsRequested())),
  );

  readonly load$ = createEffect(() =>
    this.initialized$.pipe(
      switchMap(() =>
        merge(
          this.store.select(groupsFeature.selectIsLoading).pipe(filter(Boolean)),
          this.realTime.getSocketReopened(),
          this.membershipUntold$,
        ),
      ),
      exhaustMap(() =>
        // A list that was on its way while the user joined or left a group may be older than that.
        this.membershipChanged$.pipe(
          startWith(undefined),
          withLatestFrom(this.store.select(groupsFeature.selectRequestCursor)),
          switchMap(([, cursor]) => this.usersApi.getMyGroupsV2(cursor).pipe(retryHttp())),
          take(1),
          map(({ group_memberships, cursor, newsfeed_is_unread: newsfeedIsUnread }) =>
            GroupsApiActions.loaded({
              groups: readAll(group_memberships, toGroup),
              cursor,
              newsfeedIsUnread,
            }),
          ),
          catchError((error: unknown) => {
            reportError(error);
            return of(GroupsApiActions.loadFailed());
          }),
        ),
      ),
    ),
  );

  readonly markGroupAsSeen$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(GroupsActions.groupSeen),
        groupBy(({ groupId }) => groupId),
        mergeMap((ofGroup) =>
          ofGroup.pipe(
            exhaustMap(({ groupId, postSequenceNumber }) =>
              this.groupsApi
                .lastSeenForGroup(groupId, { post_sequence_number: postSequenceNumber })
                .pipe(reportAndComplete()),
            ),
          ),
        ),
      ),
    { dispatch: false },
  );

  readonly markNewsfeedAsSeen$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(GroupsActions.markedNewsfeedAsSeen),
        withLatestFrom(this.store.select(groupsFeature.selectSorted)),
        exhaustMap(([, [newest]]) =>
          this.contentApi
            .lastSeenForNewsfeed({ last_seen_post_created_at: nowOrAfter(newest?.sortIndex) })
            .pipe(retryHttp(), reportAndComplete()),
        ),
      ),
    { dispatch: false },
  );

  readonly mute$ = createEffect(() =>
    this.actions.pipe(
      ofType(GroupsActions.muteGroup),
      groupBy(({ groupId }) => groupId),
      mergeMap((ofGroup) =>
        ofGroup.pipe(
          concatMap(({ groupId, notificationOff }) =>
            this.groupsApi.updateGroupMemberSettings(groupId, { muted: notificationOff }).pipe(
              retryHttp(),
              map(() => GroupsActions.groupMuted({ groupId, notificationOff })),
              catchError((error: unknown) => {
                reportError(error);
                return of(GroupsActions.groupMuted({ groupId, notificationOff: !notificationOff }));
              }),
            ),
          ),
        ),
      ),
    ),
  );

  readonly update$ = createEffect(() =>
    this.actions.pipe(
      ofType(GroupsApiActions.updateGroup),
      concatMap(({ group }) =>
        this.groupsApi.updateGroupV2(group.id, toGroupUpdateDto(group)).pipe(
          retryHttp(),
          map((dto) => GroupsActions.groupUpdateComplete({ group: fromGroupDto(dto) })),
          catchError((error: unknown) => {
            this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
            return of(GroupsActions.groupUpdateError({ error }));
          }),
        ),
      ),
    ),
  );

  readonly updateMember$ = createEffect(() =>
    this.actions.pipe(
      ofType(GroupsActions.updateGroupMember),
      withLatestFrom(this.store.select(groupsFeature.selectEntities)),
      mergeMap(([{ groupId, params }, { [groupId]: group }]) =>
        this.groupsApi.updateGroupMembers(groupId, toGroupMembersUpdateDto(params)).pipe(
          retryHttp(),
          map(() =>
            params.updateType === 'REPLACE'
              ? GroupsActions.groupMemberUpdated({ groupId, params })
              : GroupsActions.groupMemberRemoved({ groupId, params, formerCount: group?.memberCount }),
          ),
          catchError((error: unknown) => {
            const isForbidden = error instanceof HttpErrorResponse && error.status === 403;
            this.snackbars.dispatchError(
              isForbidden ? 'GROUP.MEMBERS.error.403' : 'GROUP.MEMBERS.error.default',
              { withTranslation: true },
            );
            return of(GroupsActions.manageGroupMemberError({ error, params }));
          }),
        ),
      ),
    ),
  );

  readonly join$ = createEffect(() =>
    this.actions.pipe(
      ofType(GroupsActions.joinOpenGroup),
      oncePerGroup(({ group }) =>
        patiently(this.groupsApi.joinGroup(group.id)).pipe(
          map(() => GroupsActions.joinOpenGroupSuccess({ group })),
        ),
      ),
    ),
  );

  readonly leave$ = createEffect(() =>
    this.actions.pipe(
      ofType(GroupsActions.leaveOpenGroup),
      oncePerGroup(({ group }) =>
        patiently(this.groupsApi.leaveGroup(group.id)).pipe(
          map(() => GroupsActions.leaveOpenGroupSuccess({ group })),
        ),
      ),
    ),
  );
}

/** Drops what comes while the same is under way for that group; groups do not wait for each other. */
const oncePerGroup = <Wish extends { group: Group }, T>(request: (wish: Wish) => Observable<T>) =>
  pipe(
    groupBy(({ group }: Wish) => group.id),
    mergeMap((ofGroup) => ofGroup.pipe(exhaustMap(request))),
  );

const patiently = <T>(request: Observable<T>) =>
  request.pipe(retryHttp({ retryLimit: 5 }), reportAndComplete());

function toGroup({
  group,
  settings,
  user_role,
  last_post_created_at,
  unread_count,
}: GroupMembershipDTO): Group {
  return withGroupSortIndex(
    readDate(last_post_created_at, EPOCH),
    Math.max(0, readCount(unread_count)),
    withGroupActor(fromGroupDto(group, settings?.muted), fromGroupRoleDto(user_role)),
  );
}
