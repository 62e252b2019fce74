import { createEffect, ofType, type Actions, type CreateEffectMetadata } from '@ngrx/effects';
import { type ActionCreator, type Store } from '@ngrx/store';
import { asyncScheduler, skipUntil, switchMap, tap, throttleTime, type Observable } from 'rxjs';

const SHORTEST_WINDOW = 319;
const WINDOW_STEP = 31;

/** Each slice has a window of its own length, so that they do not all write at the same moment. */
let createdEffects = 0;

interface SaveStateOptions<State> {
  saveState: (state: State) => Promise<void>;
  actionListeners: readonly ActionCreator[];
  store: Store;
  selectFeature: (state: object) => State;
  actions: Actions;
  /** Fires once the slice has been loaded; before that, saving would overwrite what is to be loaded. */
  skipUntilObservable: Observable<unknown>;
}

/**
 * Keeps a slice in the local database, from the first of the listed actions on. Writing a large slice takes longer than
 * changing it, so changes that follow closely are written together.
 */
export function createSaveStateEffect<State>(
  options: SaveStateOptions<State>,
): Observable<State> & CreateEffectMetadata {
  const { saveState, actionListeners, store, selectFeature, actions, skipUntilObservable } = options;
  const window = SHORTEST_WINDOW + WINDOW_STEP * createdEffects++;
  return createEffect(
    () =>
      actions.pipe(
        skipUntil(skipUntilObservable),
        ofType(...actionListeners),
        throttleTime(window),
        switchMap(() => store.select(selectFeature)),
        throttleTime(window, asyncScheduler, { leading: true, trailing: true }),
        tap((state) => void saveState(state)),
      ),
    { dispatch: false },
  );
}
