/*
 * Saves and reloads a small slice under changing users and versions, expecting the initial state
 * whenever either differs from the stored record. The signed-in user is state shared by both
 * tests, so the order of sign-in, save and load decides each result.
 */
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { createStateCache } from './state-cache';

const initial = { ids: [] as string[], entities: {}, isLoading: false };
const signIn = (id: string) => currentActor.set({ id, firstName: '', lastName: '', email: '', username: id });

describe('createStateCache', () => {
  it('gives the chosen fields back to the same user and the same version only', async () => {
    // Builds a new cache on every call, so saved values can only come back through the store.
    const cache = (version: string) => createStateCache('things', { version }, initial, ['ids', 'entities']);
    signIn('ada');
    expect(await cache('1').loadState()).toEqual(initial);
    await cache('1').saveState({ ids: ['a'], entities: { a: new Date(0) }, isLoading: true });

    // isLoading was saved as true but is not a chosen field, so the initial false returns.
    expect(await cache('1').loadState()).toEqual({
      ids: ['a'],
      entities: { a: new Date(0) },
      isLoading: false,
    });
    expect(await cache('2').loadState()).toEqual(initial);
    signIn('ben');
    expect(await cache('1').loadState()).toEqual(initial);
  });

  it('keeps nothing once the user has signed out', async () => {
    const { saveState, loadState } = createStateCache('others', { version: '1' }, initial, ['ids']);
    signIn('ada');
    currentActor.forget();
    await saveState({ ...initial, ids: ['late'] });
    signIn('ada');
    expect(await loadState()).toEqual(initial);
  });
});
