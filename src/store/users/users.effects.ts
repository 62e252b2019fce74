import { inject, Injectable } from '@angular/core';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { PASSING, untilAnswered } from '@kavo/core/http/load-patiently';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { readAll, readParts } from '@kavo/model/read-all';
import { type NormalUser, type UserProfile } from '@kavo/model/users/user';
import {
  mapDeletedUser,
  mapProfile,
  mapProfilePictureToDto,
  mapProfileToDto,
  mapUser,
  mapUserAvatar,
} from '@kavo/model/users/user.mapper';
import { endSilentTries } from '@kavo/platform/requests/end-silent-tries';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store, type Action } from '@ngrx/store';
import {
  AsyncSubject,
  buffer,
  catchError,
  concat,
  concatMap,
  defer,
  distinctUntilChanged,
  filter,
  finalize,
  forkJoin,
  groupBy,
  interval,
  map,
  mergeMap,
  of,
  switchMap,
  take,
  tap,
  throwIfEmpty,
  withLatestFrom,
  type Observable,
} from 'rxjs';
import { AppSelectors } from '../app-state/app.selectors';
import { sliceLife } from '../state-cache/slice-life';
import { storedStates } from '../state-cache/stored-states';
import { buildRefreshRequest } from './refresh-request';
import { type UserReferences } from './user-references';
import { UsersActions, UsersApiActions } from './users.actions';
import { UsersFacade } from './users.facade';
import { usersFeature } from './users.reducer';
import { UsersSelectors } from './users.selectors';
import { initialUsersState } from './users.state';

const BATCH_PERIOD = 250;

/** Much of the app waits for the own record: tries follow soon, and only the user's deletion ends them. */
const EAGERLY = { retryableStatus: [...PASSING, 404], maxDelay: 5000 };

export const usersLife = sliceLife({
  feature: usersFeature,
  initialState: initialUsersState,
  stored: storedStates.users,
  fields: ['entities', 'ids', 'lastUpdateTimes'],
  restored: ({ loadedState }) => UsersActions.storeInitialized({ cacheLoadResult: loadedState }),
  savedAfter: [UsersApiActions.actorLoaded, UsersActions.emailUpdated, UsersActions.usersLoadedAsync],
});

@Injectable()
export class UsersEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(UsersApiService);
  private readonly facade = inject(UsersFacade);

  private readonly initialized$ = this.store
    .select(UsersSelectors.selectUsersInitialized)
    .pipe(filter(Boolean), take(1));
  /** The first answer about the signed-in user is there, or will not come; it must not follow that of a write. */
  private readonly actorAsked = new AsyncSubject<never>();
  /** Whose records are on their way, for as long as the server takes. */
  private readonly asked = new Set<string>();

  /** The app's flags are derived from this record, so their own cache has to be in place before. */
  readonly loadActor$ = createEffect(() =>
    forkJoin([
      this.initialized$,
      this.store.select(AppSelectors.selectAppInitialized).pipe(filter(Boolean), take(1)),
    ]).pipe(
      switchMap(() => this.api.getMeV2().pipe(untilAnswered(EAGERLY))),
      map((dto) => UsersApiActions.actorLoaded({ actor: mapUser(dto) })),
      reportAndComplete(),
      finalize(() => this.actorAsked.complete()),
    ),
  );

  readonly loadUser$ = createEffect(() =>
    this.actions.pipe(
      ofType(UsersActions.userRequested),
      groupBy(({ userId }) => userId),
      mergeMap((requests) => requests.pipe(switchMap(({ userId }) => this.loadUser(userId)))),
    ),
  );

  /** One request for all people whom the actions of a moment name. */
  readonly refreshUsers$ = createEffect(() =>
    this.actions.pipe(
      mergeMap((action: Action & UserReferences) => action.requestUserIds ?? []),
      filter((id): id is string => !!id && id !== currentActor.id),
      buffer(this.initialized$.pipe(switchMap(() => interval(BATCH_PERIOD)))),
      distinctUntilChanged<string[]>(deepEqual),
      withLatestFrom(this.store.select(UsersSelectors.selectUsersFeature)),
      map(([ids, state]) =>
        buildRefreshRequest(
          ids.filter((id) => !this.asked.has(id)),
          state,
        ),
      ),
      filter((request) => Object.keys(request).length > 0),
      tap((request) => Object.keys(request).forEach((id) => this.asked.add(id))),
      mergeMap((request) =>
        this.api.getShortProfilesForUsersV2(request).pipe(
          untilAnswered(),
          map(({ users, deleted_user_ids }) =>
            UsersActions.usersLoadedAsync({
              users: [...readAll(users, mapUser), ...readParts(deleted_user_ids, mapDeletedUser)],
              requestedUserIds: Object.keys(request),
              requestTime: new Date(),
            }),
          ),
          reportAndComplete(),
          finalize(() => Object.keys(request).forEach((id) => this.asked.delete(id))),
        ),
      ),
    ),
  );

  /**
   * A write replaces the whole profile. So each waits for the one before it and is made from what the server has by then:
   * the held record may lack what was changed on another device while the live connection was lost.
   */
  readonly writeActor$ = createEffect(() =>
    this.actions.pipe(
      ofType(UsersApiActions.updateActorProfile, UsersApiActions.updateActorAvatar),
      concatMap((action) =>
        concat(
          this.actorAsked,
          defer(() => this.write(action)),
        ),
      ),
    ),
  );

  private loadUser(userId: string): Observable<Action> {
    return this.facade
      .getUserFromApi$(userId)
      .pipe(
        map((user) =>
          user
            ? UsersApiActions.userLoaded({ user, timestamp: new Date() })
            : UsersApiActions.userNotFound({ id: userId }),
        ),
      );
  }

  private write(action: ReturnType<(typeof UsersApiActions)['updateActorProfile' | 'updateActorAvatar']>) {
    return this.api.getMeV2().pipe(
      endSilentTries(),
      map(mapUser),
      switchMap((actor) =>
        'profile' in action
          ? this.writeProfile(action.profile, actor)
          : this.writeAvatar(action.avatarId, actor),
      ),
      throwIfEmpty(),
      catchError((error: unknown) =>
        of(
          'profile' in action
            ? UsersActions.actorProfileUpdateError({ error })
            : UsersApiActions.updateActorAvatarError({ error }),
        ),
      ),
    );
  }

  private writeProfile(changes: UserProfile, { id, avatar, profile }: NormalUser): Observable<Action> {
    return this.api
      .updateMyProfileV2Put({
        ...mapProfileToDto({ ...profile, ...changes }),
        ...(avatar && mapProfilePictureToDto(avatar.id)),
      })
      .pipe(map((dto) => UsersActions.actorProfileUpdated({ userId: id, profile: mapProfile(dto) })));
  }

  private writeAvatar(avatarId: string | null, { id, profile }: NormalUser): Observable<Action> {
    return this.api
      .updateMyProfileV2Put({ ...mapProfileToDto(profile), ...mapProfilePictureToDto(avatarId) })
      .pipe(
        map((dto) =>
          UsersActions.actorAvatarUpdated({ userId: id, avatar: mapUserAvatar(dto.profile_picture) }),
        ),
      );
  }
}
