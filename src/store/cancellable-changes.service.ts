import { inject, Injectable } from '@angular/core';
import { retryHttp } from '@kavo/core/http/retry-http';
import { AccessToken } from '@kavo/core/sign-in/access-token';
import { Actions } from '@ngrx/effects';
import { type Action } from '@ngrx/store';
import { filter, first, map, Observable, switchMap, take, throwError } from 'rxjs';

interface Answer extends Action {
  /** The very object with which the change was sent. */
  params?: object;
  /** Why it was refused. */
  error?: unknown;
}

/** Ends a change that nobody waits for any more. */
export class Unwanted extends Error {}

/** What is done with the members of groups and chats or the recipients of tasks, one at a time and with a question before. */
@Injectable({ providedIn: 'root' })
export class CancellableChanges {
  private readonly actions = inject(Actions);
  private readonly accessToken = inject(AccessToken);
  private readonly unwanted = new WeakSet<object>();

  /** Sends a change to the store, and emits once the store tells that it is done. `cancelled$` ends its tries. */
  send(
    params: object,
    cancelled$: Observable<unknown>,
    send: () => void,
    ...answers: { type: string }[]
  ): Observable<void> {
    return new Observable<void>((subscriber) => {
      const answer = this.actions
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
      answer.add(cancelled$.subscribe(() => this.unwanted.add(params)));
      send();
      return answer;
    });
  }

  /** Tries until it is done or cancelled. What the server was asked before that still counts. */
  tryWhileWanted<T>(params: object, request: Observable<T>): Observable<T> {
    return this.whileWanted(params, request).pipe(retryHttp());
  }

  /**
   * Once it is cancelled, every further try fails as `Unwanted`. So does one that still waits for its token, which without
   * a network takes until there is one.
   */
  whileWanted<T>(params: object, request: Observable<T>): Observable<T> {
    return this.accessToken.pipe(
      first(),
      switchMap(() => (this.unwanted.has(params) ? throwError(() => new Unwanted()) : request)),
    );
  }
}
