import { type User } from '@kavo/model/users/user';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';

export const USERS_FEATURE_KEY = 'users';

export interface UsersState extends EntityState<User> {
  /** When the server last told about each user, or was asked and said nothing. */
  lastUpdateTimes: Record<string, Date>;
  isInitialized: boolean;
}

export const usersAdapter = createEntityAdapter<User>();

export const initialUsersState: UsersState = usersAdapter.getInitialState({
  lastUpdateTimes: {},
  isInitialized: false,
});
