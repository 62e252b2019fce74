import { type SrcSetImage } from '@kavo/model/attachments/src-set';
import { type User, type UserProfile } from '@kavo/model/users/user';
import { createActionGroup, props } from '@ngrx/store';
import { type UsersState } from './users.state';

export const UsersApiActions = createActionGroup({
  source: 'API/Users',
  events: {
    'Actor Loaded': props<{ actor: User }>(),
    'Update Actor Profile': props<{ profile: UserProfile }>(),
    'Update Actor Avatar': props<{ avatarId: string | null }>(),
    'Update Actor Avatar Error': props<{ error: unknown }>(),
    'User Loaded': props<{ user: User; timestamp: Date }>(),
    'User Not Found': props<{ id: string }>(),
  },
});

export const UsersActions = createActionGroup({
  source: 'Store/Users',
  events: {
    'Store Initialized': props<{ cacheLoadResult: UsersState }>(),
    'Actor Profile Updated': props<{ userId: string; profile: UserProfile }>(),
    'Actor Profile Update Error': props<{ error: unknown }>(),
    'Actor Avatar Updated': props<{ userId: string; avatar?: SrcSetImage }>(),
    'Email Updated': props<{ userId: string; email: string }>(),
    'Users Loaded Async': props<{ users: User[]; requestedUserIds: string[]; requestTime: Date }>(),
    'User Requested': props<{ userId: string }>(),
    'Users Requested': props<{ requestUserIds: readonly string[] }>(),
    'User Upserted': props<{ user: User; timestamp: Date }>(),
  },
});
