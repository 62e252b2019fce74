import { inject, type Signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { combineLatest, filter, of } from 'rxjs';

/** For what shows a person: the held record may be old, or have missed a change while the connection was lost. */
export function keepUserFresh(userId: string | Signal<string>): void {
  const users = inject(UsersFacade);
  // Now, and whenever the live channel opens: after a start it takes seconds, and nobody tells what changes until then.
  const occasion$ = inject(RealTimeFacade).getSocketIsOpen.pipe(
    filter((isOpen, index) => isOpen || index === 0),
  );
  combineLatest([typeof userId === 'string' ? of(userId) : toObservable(userId), occasion$])
    .pipe(takeUntilDestroyed())
    .subscribe(([id]) => users.requestUser(id));
}
