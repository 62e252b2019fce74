import { holdPage } from '@kavo/core/navigation/hold-page';
import { firstValueFrom, from, merge, type Observable, takeUntil, timer } from 'rxjs';

/** In milliseconds: how long pages wait for what is being saved, where the server keeps back its answer. */
export const LONGEST_WAIT = 5000;

const underWay = new Set<Promise<unknown>>();

/** Until it has ended, well or badly, the browser asks before it leaves the page. */
export function keepSaving(save: Promise<unknown>): void {
  const letGo = holdPage();
  const end = save
    // Told by whoever has started it.
    .catch(() => undefined)
    .then(() => {
      underWay.delete(end);
      letGo();
    });
  underWay.add(end);
}

/** Sends it at once, and to its end whoever still listens. An answer that does not come is a failure. */
export function saveNow<Answer>(request: Observable<Answer>): Observable<Answer> {
  const answer = firstValueFrom(request);
  keepSaving(answer);
  return from(answer);
}

/**
 * Lists wait for it: those that are asked for earlier lack what has just been changed. Where the server keeps back an answer
 * it emits after a while all the same, and once more at the end.
 */
export function allSaved(): Observable<unknown> {
  const end = from(waitForSaves());
  return merge(timer(LONGEST_WAIT).pipe(takeUntil(end)), end);
}

async function waitForSaves(): Promise<void> {
  while (underWay.size > 0) {
    await Promise.all(underWay);
  }
}
