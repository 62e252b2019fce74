import { TestBed } from '@angular/core/testing';
import { type MenuItemDTO } from '@kavo/core-api/menu-items/menu-items.dto';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { fromMenuItemDto } from '@kavo/model/menu-items/menu-item.mapper';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { latest, startStore } from '../store.fixture';
import { MenuItemsFacade } from './menu-items.facade';

const PATH = '/api/v2/menu-items/@me';
const MINUTE = 60 * 1000;

const dto = (id: string, position: number, start?: string) =>
  ({
    menu_item_id: id,
    name: id,
    position,
    lifetime: start ? { start } : null,
    created_at: '2026-01-01T00:00:00Z',
    updated_at: '2026-01-01T00:00:00Z',
  }) as MenuItemDTO;

describe('menu items', () => {
  beforeEach(() => currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' }));
  afterEach(() => vi.useRealTimers());

  function start() {
    const started = startStore([]);
    const facade = TestBed.inject(MenuItemsFacade);
    const idsOf = (items?: { id: string }[]) => items?.map(({ id }) => id).join(' ');
    const menu = latest(facade.getMenuItems$());
    const doors = latest(facade.getAdventItems$());
    return {
      ...started,
      facade,
      isLoading: latest(facade.isLoading$),
      menu: () => idsOf(menu()),
      doors: () => idsOf(doors()),
      request: () => started.request('GET', PATH),
    };
  }

  it('stand in their order, follow what administrators do and are there at the next visit', async () => {
    const { facade, store, menu, doors, isLoading, request } = start();
    (await request()).flush([dto('c', 2), dto('b', 1), dto('door', 1, '2026-12-01T00:00:00'), dto('a', 1)]);
    expect([menu(), doors(), isLoading()]).toEqual(['b a c', 'door', false]);
    expect(latest(facade.getMenuItem$('door'))()).toMatchObject({ startDate: '2026-12-01T00:00:00' });

    store.dispatch(RealTimeActions.menuItemCreated({ menuItem: fromMenuItemDto(dto('new', 0)) }));
    store.dispatch(RealTimeActions.menuItemUpdated({ menuItem: fromMenuItemDto(dto('c', -1)) }));
    store.dispatch(RealTimeActions.menuItemDeleted({ menuItemId: 'b' }));
    expect(menu()).toBe('c new a');

    await vi.waitFor(async () =>
      expect(await keyValueStore.get('menu-items')).toMatchObject({ ids: ['c', 'door', 'a', 'new'] }),
    );
    TestBed.resetTestingModule();
    const next = start();
    const answer = await next.request();
    expect([next.menu(), next.isLoading()]).toEqual(['c new a', true]);
    // What is missing in the answer was deleted while nobody listened.
    answer.flush([dto('a', 1)]);
    expect(next.menu()).toBe('a');
  });

  it('stay as they are now when an older list arrives, and are loaded again once the live channel opens', async () => {
    const { store, menu, request } = start();
    const older = await request();
    store.dispatch(RealTimeActions.menuItemDeleted({ menuItemId: 'b' }));
    store.dispatch(RealTimeActions.menuItemCreated({ menuItem: fromMenuItemDto(dto('new', 3)) }));
    older.flush([dto('a', 1), dto('b', 2)]);
    expect(menu()).toBe('a new');

    // Nobody has told of what happened before.
    store.dispatch(RealTimeActions.socketOpened());
    (await request()).flush([dto('missed', 0)]);
    expect(menu()).toBe('missed');
  });

  it('are asked for again after a refusal', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
    const { menu, isLoading, request } = start();
    (await request()).flush(null, { status: 403, statusText: 'Forbidden' });
    expect(isLoading()).toBe(false);
    vi.advanceTimersByTime(MINUTE);
    (await request()).flush([dto('a', 1)]);
    expect(menu()).toBe('a');
  });
});
