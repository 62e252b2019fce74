import { TestBed } from '@angular/core/testing';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type NormalUser } from '@kavo/model/users/user';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { provideStore, Store } from '@ngrx/store';
import { firstValueFrom, filter } from 'rxjs';
import { UsersApiActions } from '../users/users.actions';
import { AppFacade } from './app.facade';
import { APP_FEATURE_KEY } from './app.reducer';
import { AppSelectors } from './app.selectors';
import { provideAppState } from './provide-app-state';

const actor = (email?: string) =>
  UsersApiActions.actorLoaded({ actor: { status: 'normal', email } as NormalUser });

describe('the hints on menu entries', () => {
  async function startPage() {
    TestBed.resetTestingModule().configureTestingModule({
      providers: [
        provideStore(
          {},
          { runtimeChecks: { strictActionSerializability: false, strictStateSerializability: false } },
        ),
        provideAppState(),
      ],
    });
    const store = TestBed.inject(Store);
    await firstValueFrom(store.select(AppSelectors.selectAppInitialized).pipe(filter(Boolean)));
    const facade = TestBed.inject(AppFacade);
    return {
      store,
      facade,
      shown: async () => [
        await firstValueFrom(facade.showActorEmailMissingNavBadge$),
        await firstValueFrom(facade.showNewTasksBadgeInNavigation$),
        await firstValueFrom(facade.showNewTasksBadgeInMenuCard$),
      ],
    };
  }

  beforeEach(() => currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: '' }));

  it('stay dismissed over the next start, until there is something new to point at', async () => {
    const first = await startPage();
    first.store.dispatch(actor());
    expect(await first.shown()).toEqual([true, true, true]);
    first.facade.hideActorEmailMissingNavBadge();
    first.facade.hideNewTasksBadgeFromNavigation();
    first.facade.hideNewTasksBadgeFromMenuCard();
    await vi.waitFor(async () =>
      expect(await keyValueStore.get(APP_FEATURE_KEY)).toMatchObject({ showNewTasksBadgeInMenuCard: false }),
    );

    const second = await startPage();
    second.store.dispatch(actor());
    expect(await second.shown()).toEqual([false, false, false]);
    expect(await firstValueFrom(second.facade.showActorEmailMissingBadge$)).toBe(true);

    second.store.dispatch(RealTimeActions.receivedTaskCreated({ task: {} as never }));
    second.store.dispatch(actor('ada@acme.example'));
    second.store.dispatch(actor());
    expect(await second.shown()).toEqual([true, true, true]);
  });
});
