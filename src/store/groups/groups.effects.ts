/*
 * Loads the groups of the user and sends changes to them to the server: seen marks, muting, edits
 * and membership. `groupsLife` describes how the slice is stored and loaded; its loader first
 * reports posts that were seen but not yet told, then asks for the list. The effects class listens
 * for wishes, sends the requests and dispatches the outcomes that the store needs. How wishes for
 * one group meet is chosen per effect: a later one replaces, waits for or is dropped in favour of
 * the one under way, or runs beside it.
 */
import { inject, Injectable } from '@angular/core';
import { ContentApiService } from '@kavo/core-api/content/content-api.service';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { type GroupMembershipDTO } from '@kavo/core-api/groups/groups.dto';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { isForbidden } from '@kavo/core/http/error-status';
import { loadPatiently, untilAnswered } from '@kavo/core/http/load-patiently';
import { retryHttp, retryWish } from '@kavo/core/http/retry-http';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Group, withGroupActor, withGroupSortIndex } from '@kavo/model/groups/group';
import { fromGroupDto, fromGroupRoleDto } from '@kavo/model/groups/group.mapper';
import { toGroupMembersUpdateDto, toGroupUpdateDto } from '@kavo/model/groups/group.requests';
import { readAll } from '@kavo/model/read-all';
import { EPOCH, readCount, readDate } from '@kavo/model/read-field';
import { endSilentTries } from '@kavo/platform/requests/end-silent-tries';
import { nowOrAfter } from '@kavo/platform/time/now-or-after';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { realTimeFeature } from '@kavo/real-time/real-time.reducer';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  exhaustMap,
  groupBy,
  interval,
  map,
  merge,
  mergeMap,
  of,
  pipe,
  race,
  switchMap,
  take,
  timer,
  type Observable,
  withLatestFrom,
} from 'rxjs';
import { CancellableChanges, Unwanted } from '../cancellable-changes.service';
import { newest } from '../newest';
import { noteList } from '../note-list';
import { PostFeedActions } from '../posts/post-feed.actions';
import { PostSeenActions } from '../post-seen/post-seen.actions';
import { postSeenFeature } from '../post-seen/post-seen.reducer';
import { sliceLife } from '../state-cache/slice-life';
import { storedStates } from '../state-cache/stored-states';
import { GroupsActions, GroupsApiActions } from './groups.actions';
import { groupsFeature } from './groups.reducer';
import { type GroupsState, initialGroupsState } from './groups.state';

/**
 * In milliseconds: six minutes.
 */
const RELOAD_PERIOD = 360_000;
/**
 * In milliseconds: after three seconds the list is loaded even if the report of seen posts is
 * unanswered.
 */
const LONGEST_REPORT = 3000;

/**
 * The loader reads both `entities` and `requestCursor`, so keep the two together in `fields`.
 * `createLoad` can be named before its place in the module only because function declarations are
 * hoisted; a `const` would fail here.
 */
export const groupsLife = sliceLife({
  feature: groupsFeature,
  initialState: initialGroupsState,
  stored: storedStates.groups,
  fields: ['entities', 'ids', 'requestCursor'],
  restored: GroupsActions.loadedFromCache,
  savedAfter: [GroupsApiActions.loaded],
  load: {
    create: createLoad,
    failed: GroupsApiActions.loadFailed,
    wanted: ({ isLoading }) => isLoading,
    again: 'when the channel opens',
  },
});

/**
 * Has to run where injection is possible. The function it returns is free of `inject` and can be
 * called for each load.
 */
function createLoad() {
  const api = inject(UsersApiService);
  const store = inject(Store);
  const actions = inject(Actions);
  // A list on its way may still contain a group that the user has just left or that was deleted.
  // These ids are handed to `noteList` along with the held groups.
  const leftId$ = merge(
    actions.pipe(
      ofType(RealTimeActions.groupDeleted, GroupsActions.leaveOpenGroupSuccess),
      map(({ group }) => group.id),
    ),
    actions.pipe(
      ofType(PostFeedActions.groupDeleted),
      map(({ groupId }) => groupId),
    ),
  );
  // `withLatestFrom` subscribes to the note before it sends the request, so the note can follow
  // what happens meanwhile. An answer passes only once the note has emitted.
  const load = ({ entities, requestCursor }: GroupsState): Observable<Action> =>
    loadPatiently(
      api.getMyGroupsV2(requestCursor).pipe(
        withLatestFrom(noteList(entities, leftId$)),
        map(([{ group_memberships, cursor, newsfeed_is_unread: newsfeedIsUnread }, asked]) =>
          GroupsApiActions.loaded({
            groups: readAll(group_memberships, toGroup),
            asked,
            cursor,
            newsfeedIsUnread,
          }),
        ),
      ),
      GroupsApiActions.loadFailed,
    );

  // What the user has read counts as unread until the server is told of it.
  const isReported = inject(RuntimeConfigService).postsSeenEnabled;
  return (state: GroupsState) =>
    defer(() => {
      // Read inside `defer`, so it is the unsent list at the start of this load and not at the
      // creation of the loader. Without reporting it stays empty and the load starts directly.
      const data = isReported ? store.selectSignal(postSeenFeature.selectUnsent)() : [];
      const told$ = actions.pipe(
        ofType(PostSeenActions.sendPostSeenSuccess, PostSeenActions.sendPostSeenFailure),
      );
      // A failed report releases the load just as a successful one does. `take(1)` is essential:
      // if `told$` wins the race, later reports would pass through it too, and `switchMap` would
      // then cancel the load and begin again.
      return data.length > 0
        ? merge(
            of(PostSeenActions.sendPostSeen({ data })),
            race(told$, timer(LONGEST_REPORT)).pipe(
              take(1),
              switchMap(() => load(state)),
            ),
          )
        : load(state);
    });
}

@Injectable()
export class GroupsEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly groupsApi = inject(GroupsApiService);
  private readonly contentApi = inject(ContentApiService);
  /**
   * Signals are read at the moment of use, so a queued update sees the group as it is when its
   * turn comes, not as it was when the wish was made.
   */
  private readonly groups = this.store.selectSignal(groupsFeature.selectEntities);
  private readonly isLive = this.store.selectSignal(realTimeFeature.selectSocketOpen);
  private readonly changes = inject(CancellableChanges);
  private readonly snackbars = inject(SnackbarService);

  /** Which of the posts that one has seen were unread, the server knows. */
  readonly reload$ = createEffect(() =>
    merge(interval(RELOAD_PERIOD), this.actions.pipe(ofType(PostSeenActions.sendPostSeenSuccess))).pipe(
      map(() => GroupsActions.groupsRequested()),
    ),
  );

  /**
   * Grouping comes first so that a report replaces only an older one of the same group. With a
   * single `switchMap` for all groups, seeing group B would cancel the unfinished report for A.
   */
  readonly markGroupAsSeen$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(GroupsActions.groupSeen),
        groupBy(({ groupId }) => groupId),
        mergeMap((ofGroup) =>
          ofGroup.pipe(
            // A later post includes the former ones.
            switchMap(({ groupId, postSequenceNumber }) =>
              this.groupsApi
                .lastSeenForGroup(groupId, { post_sequence_number: postSequenceNumber })
                .pipe(untilAnswered(), reportAndComplete()),
            ),
          ),
        ),
      ),
    { dispatch: false },
  );

  /**
   * The time is derived from the first of the sorted groups, whose index `toGroup` builds from its
   * last post. Without groups `newest` is undefined, and so is the value passed on. Here the name
   * hides the imported function `newest`.
   */
  readonly markNewsfeedAsSeen$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(GroupsActions.markedNewsfeedAsSeen),
        withLatestFrom(this.store.select(groupsFeature.selectSorted)),
        switchMap(([, [newest]]) =>
          this.contentApi
            .lastSeenForNewsfeed({ last_seen_post_created_at: nowOrAfter(newest?.sortIndex) })
            .pipe(untilAnswered(), reportAndComplete()),
        ),
      ),
    { dispatch: false },
  );

  /**
   * `concatMap` keeps the order within a group: after a quick mute and unmute the server gets the
   * unmute last. Different groups do not wait for each other.
   */
  readonly mute$ = createEffect(() =>
    this.actions.pipe(
      ofType(GroupsActions.muteGroup),
      groupBy(({ groupId }) => groupId),
      mergeMap((ofGroup) =>
        ofGroup.pipe(
          concatMap(({ groupId, notificationOff }) =>
            this.groupsApi.updateGroupMemberSettings(groupId, { muted: notificationOff }).pipe(
              retryWish(),
              map(() => GroupsActions.groupMuted({ groupId, notificationOff })),
              catchError((error: unknown) => {
                reportError(error);
                this.sayWhy(error);
                // Answers with the opposite of what was wished: a refused `notificationOff: true`
                // arrives as false. Since the error is caught inside `concatMap`, the next wish of
                // this group still gets its turn.
                return of(GroupsActions.groupMuted({ groupId, notificationOff: !notificationOff }));
              }),
            ),
          ),
        ),
      ),
    ),
  );

  /** The server takes groups only as a whole: what others have changed meanwhile stays. */
  readonly update$ = createEffect(() =>
    this.actions.pipe(
      ofType(GroupsApiActions.updateGroup),
      groupBy(({ groupId }) => groupId),
      mergeMap((ofGroup) => ofGroup.pipe(concatMap((update) => this.update(update)))),
    ),
  );

  readonly updateMember$ = createEffect(() =>
    this.actions.pipe(
      ofType(GroupsActions.updateGroupMember),
      withLatestFrom(this.store.select(groupsFeature.selectEntities)),
      mergeMap(([{ groupId, params }, { [groupId]: group }]) => {
        // Noted before the request is sent, because the live channel may change the count before
        // the answer arrives. With 12 members held, `formerCount` stays 12 even if the store says
        // 11 by then. It is undefined while the channel is closed or if the group is not held.
        const formerCount = this.isLive() ? group?.memberCount : undefined;
        const request = this.groupsApi.updateGroupMembers(groupId, toGroupMembersUpdateDto(params));
        // Updates run side by side, also within one group. Only 'REPLACE' is answered as an
        // updated member; other kinds are answered as a removal.
        return this.changes.tryWhileWanted(params, request).pipe(
          map(() =>
            params.updateType === 'REPLACE'
              ? GroupsActions.groupMemberUpdated({ groupId, params })
              : GroupsActions.groupMemberRemoved({ groupId, params, formerCount }),
          ),
          catchError((error: unknown) => {
            this.sayWhy(error);
            // Dispatched for an unwanted change too, although `sayWhy` stays silent about it.
            return of(GroupsActions.manageGroupMemberError({ error, params }));
          }),
        );
      }),
    ),
  );

  /**
   * Success hands on the group as it was in the wish; the answer of the server is not read. After
   * a failure nothing is dispatched, and the group can be joined by another try.
   */
  readonly join$ = createEffect(() =>
    this.actions.pipe(
      ofType(GroupsActions.joinOpenGroup),
      oncePerGroup(({ group }) =>
        this.patiently(this.groupsApi.joinGroup(group.id)).pipe(
          map(() => GroupsActions.joinOpenGroupSuccess({ group })),
        ),
      ),
    ),
  );

  /**
   * Has its own grouping, so a running join does not hold it up. Its success also reaches
   * `leftId$` in the loader.
   */
  readonly leave$ = createEffect(() =>
    this.actions.pipe(
      ofType(GroupsActions.leaveOpenGroup),
      oncePerGroup(({ group }) =>
        this.patiently(this.groupsApi.leaveGroup(group.id)).pipe(
          map(() => GroupsActions.leaveOpenGroupSuccess({ group })),
        ),
      ),
    ),
  );

  /**
   * Puts `changes` over the whole group and sends the result, so a field that others changed
   * survives unless `changes` names it too. `retryHttp` stands behind both requests: a new try
   * begins with obtaining the group again, not with resending the old body. The caller runs
   * updates of one group in turn, so the next edit builds on the finished one.
   */
  private update({ groupId, changes }: ReturnType<typeof GroupsApiActions.updateGroup>): Observable<Action> {
    return newest(
      () => this.groups()[groupId],
      this.groupsApi.getGroup(groupId).pipe(
        endSilentTries(),
        map((dto) => fromGroupDto(dto)),
      ),
    ).pipe(
      map((group) => toGroupUpdateDto({ ...group, ...changes })),
      switchMap((update) => this.groupsApi.updateGroupV2(groupId, update)),
      retryHttp(),
      map((dto) => GroupsActions.groupUpdateComplete({ group: fromGroupDto(dto) })),
      catchError((error: unknown) => {
        // Does not use `sayWhy`, whose texts are about members. The error ends as an action, which
        // lets the queue of this group go on.
        this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
        return of(GroupsActions.groupUpdateError({ error }));
      }),
    );
  }

  /**
   * Completes without a value after a failure. That suppresses the success action and frees
   * `exhaustMap` for another try, whereas an error let through would end the shared stream of the
   * other groups as well.
   */
  private patiently<T>(request: Observable<T>): Observable<T> {
    return request.pipe(
      untilAnswered({ retryLimit: 5 }),
      catchError((error: unknown) => {
        reportError(error);
        this.sayWhy(error);
        return EMPTY;
      }),
    );
  }

  /**
   * A change that ended as `Unwanted` gets no message; other errors are told apart only by whether
   * the server forbade the request.
   */
  private sayWhy(error: unknown): void {
    if (!(error instanceof Unwanted)) {
      this.snackbars.dispatchError(
        isForbidden(error) ? 'GROUP.MEMBERS.error.403' : 'GROUP.MEMBERS.error.default',
        { withTranslation: true },
      );
    }
  }
}

/** Drops what comes while the same is under way for that group; groups do not wait for each other. */
const oncePerGroup = <Wish extends { group: Group }, T>(request: (wish: Wish) => Observable<T>) =>
  pipe(
    groupBy(({ group }: Wish) => group.id),
    mergeMap((ofGroup) => ofGroup.pipe(exhaustMap(request))),
  );

/**
 * Reads one membership: the group itself, plus what holds for this user alone, such as role,
 * muting and unread posts. `settings` may be missing, which leaves the muting undefined.
 */
function toGroup({
  group,
  settings,
  user_role,
  last_post_created_at,
  unread_count,
}: GroupMembershipDTO): Group {
  // `EPOCH` is the fallback for the date of the last post. A negative unread count is raised to
  // zero, so -1 becomes 0.
  return withGroupSortIndex(
    readDate(last_post_created_at, EPOCH),
    Math.max(0, readCount(unread_count)),
    withGroupActor(fromGroupDto(group, settings?.muted), fromGroupRoleDto(user_role)),
  );
}
