import { inject, Injectable } from '@angular/core';
import { memberChangeCancelled } from '@kavo/store/member-change';
import { Actions } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { filter, Observable, take } from 'rxjs';

interface Answer extends Action {
  /** The very object with which the change was sent. */
  params?: object;
  /** Why it was refused. */
  error?: unknown;
}

@Injectable({ providedIn: 'root' })
export class MemberChanges {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);

  /**
   * Sends a change of members to the store, and emits once the store tells that it is done. Whoever unsubscribes before
   * does not want it any more.
   */
  send(params: object, send: () => void, ...answers: { type: string }[]): Observable<void> {
    return new Observable<void>((subscriber) => {
      let isAnswered = false;
      const answer = this.actions
        .pipe(
          filter(
            (action: Answer) => action.params === params && answers.some(({ type }) => type === action.type),
          ),
          take(1),
        )
        .subscribe((action) => {
          isAnswered = true;
          if ('error' in action) {
            subscriber.error(action.error);
          } else {
            subscriber.next();
            subscriber.complete();
          }
        });
      send();
      return () => {
        answer.unsubscribe();
        if (!isAnswered) {
          this.store.dispatch(memberChangeCancelled({ params }));
        }
      };
    });
  }
}
