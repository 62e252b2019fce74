import { inject, type Signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { combineLatest, of, startWith } from 'rxjs';

/** For what shows a person: the held record may be old, or have missed a change while the connection was lost. */
export function keepUserFresh(userId: string | Signal<string>): void {
  const users = inject(UsersFacade);
  const reopened$ = inject(RealTimeFacade).getSocketReopened().pipe(startWith(undefined));
  combineLatest([typeof userId === 'string' ? of(userId) : toObservable(userId), reopened$])
    .pipe(takeUntilDestroyed())
    .subscribe(([id]) => users.requestUser(id));
}
