import { TestBed } from '@angular/core/testing';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type User } from '@kavo/model/users/user';
import { latest, startStore } from '../store.fixture';
import { AdminDashboardUsersApiActions } from './admin-dashboard-users.actions';
import { AdminDashboardUsersFacade } from './admin-dashboard-users.facade';
import { adminDashboardUsersFeature } from './admin-dashboard-users.reducer';
import { ADMIN_DASHBOARD_USERS_FEATURE_KEY } from './admin-dashboard-users.state';

it('the admin area finds the people it held when it was last open', async () => {
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: '' });
  const { store } = startStore([]);
  const facade = TestBed.inject(AdminDashboardUsersFacade);
  const names = latest(facade.getSortedAllUsers());
  const isInitialized = latest(store.select(adminDashboardUsersFeature.selectIsInitialized));
  const person = (id: string, firstName: string) => ({ id, firstName, status: 'normal' }) as User;

  facade.initializeStore();
  await vi.waitFor(() => expect(isInitialized()).toBe(true));
  expect(names()).toEqual([]);
  const users = [person('1', 'Zoë'), person('2', 'Élodie')];
  store.dispatch(AdminDashboardUsersApiActions.loaded({ users, cursor: null, hasMore: false }));

  await vi.waitFor(async () =>
    expect(await keyValueStore.get(ADMIN_DASHBOARD_USERS_FEATURE_KEY)).toBeDefined(),
  );

  facade.resetState();
  expect(names()).toEqual([]);
  facade.initializeStore();
  await vi.waitFor(() => expect(names()).toMatchObject([{ id: '2' }, { id: '1' }]));
});
