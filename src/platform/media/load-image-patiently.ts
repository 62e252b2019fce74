import { defer, type Observable, retry, timer } from 'rxjs';
import { randomDelay } from '../requests/random-delay';
import { waitUntilOnline } from '../requests/wait-until-online';
import { loadImage } from './load-image';

/** Asks for a picture again until it has come. */
export function loadImagePatiently(address: string): Observable<HTMLImageElement> {
  return defer(() => loadImage(address)).pipe(retry({ delay: waitForRetry }));
}

/** Many pictures that failed together don't all come back together. */
function waitForRetry(_: unknown, tries: number) {
  if (!navigator.onLine) {
    return waitUntilOnline();
  }
  return timer(
    tries === 1
      ? 1500 + randomDelay({ steps: 5, from: 500, to: 2500 })
      : 10_000 + randomDelay({ steps: 10, from: 1000, to: 10_000 }),
  );
}
