import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { type UserDTO } from '@kavo/core-api/users/users.dto';
import { CORE_API_BASE_PATH } from '@kavo/core-api/request/core-api-base-path';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type User } from '@kavo/model/users/user';
import { mapUser } from '@kavo/model/users/user.mapper';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { provideStore, Store } from '@ngrx/store';
import { firstValueFrom } from 'rxjs';
import { provideAppState } from '../app-state/provide-app-state';
import { provideUsersStore } from './provide-users-store';
import { UsersFacade } from './users.facade';
import { usersFeature } from './users.reducer';

const dto = (id: string, change: Partial<UserDTO> = {}): UserDTO => ({
  user_id: id,
  first_name: id,
  last_name: 'Byron',
  email: `${id}@acme.example`,
  user_profile: { department: 'Engines', profile_picture: 'old' },
  last_modified: '2026-01-02T00:00:00Z',
  ...change,
});

describe('the users store', () => {
  function start() {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: '' });
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: CORE_API_BASE_PATH, useValue: '' },
        provideStore(
          {},
          { runtimeChecks: { strictActionSerializability: false, strictStateSerializability: false } },
        ),
        provideAppState(),
        provideUsersStore(),
      ],
    });
    const http = TestBed.inject(HttpTestingController);
    const facade = TestBed.inject(UsersFacade);
    return {
      facade,
      dispatch: (action: object) => TestBed.inject(Store).dispatch({ type: 'any', ...action }),
      held: (id: string) => firstValueFrom(facade.getUserById(id)),
      request: (address: string) => vi.waitFor(() => http.expectOne(address)),
    };
  }

  it('asks once for all people whom the actions of a moment name, and once more if that fails', async () => {
    const { dispatch, request, held } = start();
    await request('/api/v2/users/@me');
    dispatch({ requestUserIds: ['ben', 'carla', '', 'ada'] });
    dispatch({ requestUserIds: ['carla', 'deniz'] });

    const first = await request('/api/v2/users/short-profiles');
    expect(first.request.body).toEqual({ ben: 0, carla: 0, deniz: 0 });
    first.flush(null, { status: 403, statusText: 'Forbidden' });
    dispatch({ requestUserIds: ['ben'] });
    const second = await request('/api/v2/users/short-profiles');
    // Without a list of those who are gone.
    second.flush({ users: [dto('ben')] });

    expect(await held('ben')).toMatchObject({ displayName: 'ben Byron' });
  });

  it('asks again for nobody whose record is on its way, however long a server in trouble takes', async () => {
    const { dispatch, request, held } = start();
    await request('/api/v2/users/@me');
    dispatch({ requestUserIds: ['emil'] });
    const first = await request('/api/v2/users/short-profiles');
    dispatch({ requestUserIds: ['emil', 'carla'] });
    const second = await request('/api/v2/users/short-profiles');
    expect(second.request.body).toEqual({ carla: 0 });
    first.flush(null, { status: 502, statusText: 'Bad Gateway' });
    (await request('/api/v2/users/short-profiles')).flush({ users: [dto('emil')], deleted_user_ids: [] });
    expect(await held('emil')).toMatchObject({ displayName: 'emil Byron' });
  });

  it('writes profile and picture one after the other, each with what the server has by then', async () => {
    const { facade, request, held } = start();
    const me = await request('/api/v2/users/@me');
    facade.updateActorAvatar('new');
    facade.updateActorProfile({ department: 'Poetry' });
    me.flush(dto('ada'));

    // Changed on another device, whose news did not get here.
    (await request('/api/v2/users/@me')).flush(dto('ada', { user_profile: { location: 'London' } }));
    const avatar = await request('/api/v2/users/@me/profile');
    expect(avatar.request.body).toMatchObject({ location: 'London', profile_picture: 'new' });
    avatar.flush(avatar.request.body);
    (await request('/api/v2/users/@me')).flush(dto('ada', { user_profile: avatar.request.body }));
    const profile = await request('/api/v2/users/@me/profile');
    expect(profile.request.body).toMatchObject({
      department: 'Poetry',
      location: 'London',
      profile_picture: 'new',
    });
    profile.flush(profile.request.body);

    expect(await held('ada')).toMatchObject({ profile: { department: 'Poetry' }, avatar: { id: 'new' } });
  });

  it('tells of each write how it ended, also when another one follows', async () => {
    const { facade, request } = start();
    (await request('/api/v2/users/@me')).flush(dto('ada'));
    const ends = [facade.updateActorAvatar(null), facade.updateActorAvatar('new')].map((end) =>
      firstValueFrom(end),
    );
    (await request('/api/v2/users/@me')).flush(dto('ada'));
    (await request('/api/v2/users/@me/profile')).flush({});
    (await request('/api/v2/users/@me')).flush(null, { status: 403, statusText: 'Forbidden' });
    expect(await Promise.all(ends)).toEqual([true, false]);
  });

  it('is not stored anew for each live message of somebody known', () => {
    const { dispatch } = start();
    const state = TestBed.inject(Store).selectSignal(usersFeature.selectUsersState);
    const hear = (minute: number) =>
      dispatch({
        attachedUsers: { users: [mapUser(dto('ben'))], timestamp: new Date(2026, 0, 5, 8, minute) },
      });
    hear(0);
    const stored = state();
    hear(1);
    expect(state()).toBe(stored);
  });

  it('keeps the newest of what it hears, and nothing but the id of somebody deleted', async () => {
    const { dispatch, held } = start();
    const attach = (user: User) => dispatch({ attachedUsers: { users: [user], timestamp: new Date() } });
    attach(mapUser(dto('ben')));
    attach(mapUser(dto('ben', { first_name: 'Former', last_modified: '2026-01-01T00:00:00Z' })));
    expect(await held('ben')).toMatchObject({ firstName: 'ben', email: 'ben@acme.example' });

    dispatch(RealTimeActions.userUpserted({ user: { id: 'ben', status: 'deleted' } }));
    expect(await held('ben')).toEqual({ id: 'ben', status: 'deleted' });
  });
});
