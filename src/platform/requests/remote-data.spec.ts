import { concat, from, NEVER, of, startWith, throwError, toArray } from 'rxjs';
import { RemoteData } from './remote-data';

describe('RemoteData', () => {
  it('shows a request from its start to its failure and completes', () => {
    const states = vi.fn();
    concat(
      of('answer'),
      throwError(() => 'error'),
    )
      .pipe(RemoteData.pipe(), toArray())
      .subscribe(states);

    expect(states).toHaveBeenCalledExactlyOnceWith([
      { tag: 'Loading' },
      { tag: 'Success', message: 'answer' },
      { tag: 'Failure', message: 'error' },
    ]);
  });

  it('hands each state to its handler and on', () => {
    const calls: unknown[] = [];
    const passed: string[] = [];
    from([RemoteData.NotAsked(), RemoteData.Loading(), RemoteData.Success(7), RemoteData.Failure('error')])
      .pipe(
        RemoteData.streamOps.tap({
          success: (value) => calls.push(value * 2),
          failure: (error) => calls.push(error),
        }),
      )
      .subscribe((state) => passed.push(state.tag));

    expect(calls).toEqual([14, 'error']);
    expect(passed).toEqual(['NotAsked', 'Loading', 'Success', 'Failure']);
  });

  it('is loading while there is no answer', () => {
    const states = vi.fn();
    NEVER.pipe(RemoteData.pipe(), startWith(RemoteData.NotAsked())).subscribe(states);

    expect(states.mock.lastCall).toEqual([{ tag: 'Loading' }]);
  });
});
