import { retryWithPolicy } from '../requests/retry-with-policy';
import { defer, type Observable, switchMap } from 'rxjs';
import { whenIdle } from './when-idle';

/** For code that the first screen does not need: it comes once that stands, however often it has to be asked for. */
export function loadWhenIdle<Code>(load: () => Promise<Code>): Observable<Code> {
  return defer(whenIdle).pipe(switchMap(load), retryWithPolicy());
}
