import { type Actions, ofType } from '@ngrx/effects';
import { createAction, props } from '@ngrx/store';
import { filter, type MonoTypeOperatorFunction, takeUntil } from 'rxjs';

/** Whoever wanted to change members, by these very parameters, does not wait for it any more. */
export const memberChangeCancelled = createAction(
  '[Store] Member Change Cancelled',
  props<{ params: object }>(),
);

/** Ends a request with its tries. */
export const untilCancelled = <T>(actions: Actions, params: object): MonoTypeOperatorFunction<T> =>
  takeUntil(
    actions.pipe(
      ofType(memberChangeCancelled),
      filter((cancelled) => cancelled.params === params),
    ),
  );
