import { currentActor } from '@kavo/core/sign-in/current-actor';
import { createSelector } from '@ngrx/store';
import { usersFeature } from './users.reducer';
import { usersAdapter } from './users.state';

const { selectUsersState: selectUsersFeature, selectEntities: selectUserEntities } = usersFeature;

export const UsersSelectors = {
  selectUsersFeature,
  selectUserEntities,
  selectUserIds: usersFeature.selectIds,
  selectAllUsers: createSelector(selectUsersFeature, usersAdapter.getSelectors().selectAll),
  selectUsersInitialized: usersFeature.selectIsInitialized,
  selectLastUpdateTimes: usersFeature.selectLastUpdateTimes,
  selectActorUser: createSelector(selectUserEntities, (users) => users[currentActor.id ?? '']),
};
