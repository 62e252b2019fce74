import { type Actions } from '@ngrx/effects';
import { type Action } from '@ngrx/store';
import { filter, map, Observable, take } from 'rxjs';

interface Answer extends Action {
  /** The very object with which the change was sent. */
  params?: object;
  /** Why it was refused. */
  error?: unknown;
}

/** Sends a change of members to the store, and emits once the store tells that it is done. */
export function answerToChange(
  actions: Actions,
  params: object,
  send: () => void,
  ...answers: { type: string }[]
): Observable<void> {
  return new Observable<void>((subscriber) => {
    const answer = actions
      .pipe(
        filter(
          (action: Answer) => action.params === params && answers.some(({ type }) => type === action.type),
        ),
        take(1),
        map((action) => {
          if ('error' in action) {
            throw action.error;
          }
        }),
      )
      .subscribe(subscriber);
    send();
    return answer;
  });
}
