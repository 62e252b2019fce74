import { inject } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { exhaustMapLast } from '@kavo/platform/streams/exhaust-map-last';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, type ActionCreator, createFeatureSelector, Store } from '@ngrx/store';
import {
  asyncScheduler,
  catchError,
  concat,
  defer,
  EMPTY,
  filter,
  ignoreElements,
  map,
  merge,
  type Observable,
  of,
  share,
  switchMap,
  take,
  takeUntil,
  tap,
  throttleTime,
} from 'rxjs';
import { createStateCache } from './state-cache';
import { type StoredState } from './stored-states';

const SHORTEST_WINDOW = 319;
const WINDOW_STEP = 31;

/** Each slice has a window of its own length, so that they do not all write at the same moment. */
let lives = 0;

interface SliceLife<State extends object> {
  feature: { name: string };
  initialState: State;
  stored: StoredState;
  /** What is kept of the state. */
  fields: readonly (keyof State)[];
  /** What is written of the state, where that is more than its fields. */
  pack?: (state: State) => State;
  /** Called once, where things can be injected. What it gives back completes the state of the last visit. */
  unpack?: () => (stored: State) => Promise<State>;
  restored: (props: { loadedState: State }) => Action;
  /** Puts together what this tab has and what another one has stored; otherwise the latest holds. */
  join?: (own: State, stored: State) => State;
  /** Without it the slice does nothing by itself. */
  enabledBy?: 'calendarEnabled' | 'chatEnabled' | 'postsSeenEnabled' | 'tasksEnabled';
  /** The first of them begins the saving: until then there is nothing new. */
  savedAfter: readonly ActionCreator[];
  load?: {
    /**
     * Called once, where things can be injected. What it gives back loads the list each time, with its retries; the state
     * says what for.
     */
    create: () => (state: State) => Observable<Action>;
    failed: () => Action;
    /** The list is loaded whenever this changes to something true. */
    wanted: (state: State) => string | boolean;
    /**
     * Nobody tells what happens while the live channel is closed. Its first opening counts for what may change between
     * the first load and that.
     */
    again?: 'when the channel opens' | 'when the channel is back';
  };
}

/**
 * The effect that most slices have: it begins with the state of the last visit, loads what is new, keeps the state for the
 * next visit, and loads again what was missed while the live channel was closed.
 */
export function sliceLife<State extends object>(slice: SliceLife<State>) {
  const { feature, initialState, stored, fields, restored, savedAfter, load, pack, enabledBy } = slice;
  const cache = createStateCache(feature.name, stored, initialState, fields, slice.join);
  const selectState = createFeatureSelector<State>(feature.name);
  const window = SHORTEST_WINDOW + WINDOW_STEP * lives++;

  const live$ = createEffect(
    (
      actions = inject(Actions),
      store = inject(Store),
      reopened$ = inject(RealTimeFacade).getSocketReopened(),
      isEnabled = !enabledBy || inject(RuntimeConfigService)[enabledBy],
      request = load?.create(),
      unpack = slice.unpack?.(),
    ) => {
      if (!isEnabled) {
        return EMPTY;
      }
      const restore$ = defer(() => cache.loadState()).pipe(
        switchMap(async (stored) => unpack?.(stored) ?? stored),
        catchError((error: unknown) => {
          // What cannot be read would keep the slice from beginning, at this visit and at each later one.
          reportError(error);
          return of(initialState);
        }),
        map((loadedState) => restored({ loadedState })),
      );

      // Writing a large slice takes longer than changing it, so changes that follow closely are written together.
      const save$ = actions.pipe(
        ofType(...savedAfter),
        take(1),
        switchMap(() => store.select(selectState)),
        throttleTime(window, asyncScheduler, { leading: true, trailing: true }),
        tap((state) => void cache.saveState(pack?.(state) ?? state)),
        ignoreElements(),
      );

      const again$ = {
        'when the channel opens': actions.pipe(ofType(RealTimeActions.socketOpened)),
        'when the channel is back': reopened$,
        never: EMPTY,
      }[load?.again ?? 'never'];
      const wanted$ = load
        ? store.select((state) => load.wanted(selectState(state))).pipe(filter(Boolean), share())
        : EMPTY;
      const load$ =
        load && request
          ? merge(wanted$, again$).pipe(
              exhaustMapLast(() =>
                store.select(selectState).pipe(
                  take(1),
                  switchMap(request),
                  // Whoever asks for another try need not wait for the next one.
                  takeUntil(wanted$),
                  catchError((error: unknown) => {
                    reportError(error);
                    return of(load.failed());
                  }),
                ),
              ),
            )
          : EMPTY;

      return concat(restore$, merge(save$, load$));
    },
    { functional: true },
  );
  return { live$ };
}
