import { isDeletedUser, isNormalUser, type User } from '@kavo/model/users/user';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, on, type Action } from '@ngrx/store';
import { type UserReferences } from './user-references';
import { UsersActions, UsersApiActions } from './users.actions';
import { initialUsersState, USERS_FEATURE_KEY, usersAdapter, type UsersState } from './users.state';

/**
 * Lays a record over the held one, whose other fields stay; of two records the newer one decides. Of somebody who has
 * been deleted nothing stays but the id.
 */
function upsert<State extends UsersState>(users: readonly User[], state: State): State {
  const merged = users.map((user) => {
    const held = state.entities[user.id];
    if (!isNormalUser(user) || !isNormalUser(held)) {
      return user;
    }
    return held.updatedAt > user.updatedAt ? { ...user, ...held } : { ...held, ...user };
  });
  const news = merged.filter((user) => !deepEqual(user, state.entities[user.id]));
  return news.length > 0 ? usersAdapter.setMany(news, state) : state;
}

/** In milliseconds. More exact times would have the whole directory stored anew with each live message. */
const TIME_STEP = 3_600_000;

function recordUsers(
  state: UsersState,
  users: readonly User[],
  ids: readonly string[],
  time: Date,
): UsersState {
  const lastTime = (id: string) => state.lastUpdateTimes[id]?.getTime() ?? 0;
  const times = ids
    .filter((id) => Math.abs(time.getTime() - lastTime(id)) >= TIME_STEP)
    .map((id) => [id, time]);
  return upsert(
    users,
    times.length > 0
      ? { ...state, lastUpdateTimes: { ...state.lastUpdateTimes, ...Object.fromEntries(times) } }
      : state,
  );
}

const reducer = createReducer(
  initialUsersState,
  // People may have come with live messages while the cache was being read.
  on(UsersActions.storeInitialized, (state, { cacheLoadResult }) =>
    upsert(Object.values(state.entities) as User[], {
      ...cacheLoadResult,
      lastUpdateTimes: { ...cacheLoadResult.lastUpdateTimes, ...state.lastUpdateTimes },
      isInitialized: true,
    }),
  ),
  on(UsersApiActions.actorLoaded, (state, { actor }) => upsert([actor], state)),
  on(RealTimeActions.userUpserted, RealTimeActions.userDeleted, (state, { user }) => upsert([user], state)),
  on(UsersActions.userUpserted, UsersApiActions.userLoaded, (state, { user, timestamp }) =>
    recordUsers(state, [user], [user.id], timestamp),
  ),
  on(UsersActions.usersLoadedAsync, (state, { users, requestedUserIds, requestTime }) =>
    recordUsers(
      state,
      // Nobody deleted is asked for; who is now was deleted while the answer was on its way.
      users.filter(({ id }) => !isDeletedUser(state.entities[id])),
      requestedUserIds,
      requestTime,
    ),
  ),
  on(UsersActions.actorProfileUpdated, (state, { userId: id, profile }) =>
    usersAdapter.updateOne({ id, changes: { profile } }, state),
  ),
  on(UsersActions.actorAvatarUpdated, (state, { userId: id, avatar }) =>
    usersAdapter.updateOne({ id, changes: { avatar } }, state),
  ),
  on(UsersActions.emailUpdated, (state, { userId: id, email }) =>
    usersAdapter.updateOne({ id, changes: { email } }, state),
  ),
);

/** Any action may bring people along, also one that the reducer above does not know. */
export function usersReducer(
  state: UsersState | undefined,
  action: Action & Pick<UserReferences, 'attachedUsers'>,
): UsersState {
  const { users, timestamp } = action.attachedUsers ?? {};
  return reducer(
    Array.isArray(users) && timestamp
      ? recordUsers(
          state ?? initialUsersState,
          users,
          users.map(({ id }) => id),
          timestamp,
        )
      : state,
    action,
  );
}

export const usersFeature = createFeature({ name: USERS_FEATURE_KEY, reducer: usersReducer });
