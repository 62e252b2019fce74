import { takeAnswer } from '@kavo/model/answers';
import { defer, map, type Observable, throwIfEmpty } from 'rxjs';

/**
 * A record as the server answers it, to be saved or shown as a whole: with what has changed here since it was asked for,
 * which the answer would undo.
 */
export const newest = <T extends object, Answer extends T | undefined>(
  held: () => T | undefined,
  request: Observable<Answer>,
): Observable<T | Answer> =>
  defer(() => {
    const asked = held();
    // What comes from the last visit only now is older than any answer.
    return request.pipe(
      // Nothing can be saved without it.
      throwIfEmpty(),
      map((answer) => (answer && asked ? takeAnswer<T>(held(), answer, asked) : answer)),
    );
  });
