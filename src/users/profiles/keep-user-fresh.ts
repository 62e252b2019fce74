import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { merge, of } from 'rxjs';

/** For a page that shows a person: the held record may be old, or have missed a change while the connection was lost. */
export function keepUserFresh(userId: string): void {
  const users = inject(UsersFacade);
  merge(of(undefined), inject(RealTimeFacade).getSocketReopened())
    .pipe(takeUntilDestroyed())
    .subscribe(() => users.requestUser(userId));
}
