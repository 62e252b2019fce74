import { type User } from '@kavo/model/users/user';
import { createActionGroup, props } from '@ngrx/store';

export const UsersApiActions = createActionGroup({
  source: 'API/Users',
  events: { 'Actor Loaded': props<{ actor: User }>() },
});
