import { of, Subject } from 'rxjs';
import { exhaustMapLast } from './exhaust-map-last';

it('runs once more for all that asked meanwhile, and goes on after a run that ended at once', () => {
  const source = new Subject<number>();
  const slow = new Subject<number>();
  const runs: number[] = [];
  source
    .pipe(
      exhaustMapLast((value) => {
        runs.push(value);
        return value === 2 ? slow : of(value);
      }),
    )
    .subscribe();
  [1, 2, 3, 4].forEach((value) => source.next(value));
  expect(runs).toEqual([1, 2]);
  slow.complete();
  expect(runs).toEqual([1, 2, 4]);
});
