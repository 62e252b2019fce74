import { type Asked, note, type Records } from '@kavo/model/answers';
import { type Observable, scan, startWith } from 'rxjs';

/**
 * What is held of a whole list when it is asked for. What goes away from then on counts too, held or not: the answer may
 * still have it.
 */
export function noteList<T extends object>(
  held: Records<T>,
  goneId$: Observable<string>,
): Observable<Asked<T>> {
  const asked = note(held);
  return goneId$.pipe(
    scan((all, id) => ({ ...all, [id]: {} }), asked),
    startWith(asked),
  );
}
