import { Actions } from '@ngrx/effects';
import { createAction, type Store } from '@ngrx/store';
import { BehaviorSubject, of, Subject } from 'rxjs';
import { createSaveStateEffect } from './save-state.effect';

it('writes many changes of a slice together, the last one included', () => {
  vi.useFakeTimers();
  const loaded = createAction('loaded');
  const actions = new Subject<ReturnType<typeof loaded>>();
  const slice = new BehaviorSubject(0);
  const saved: number[] = [];
  createSaveStateEffect<number>({
    saveState: async (state) => void saved.push(state),
    actionListeners: [loaded],
    store: { select: () => slice } as unknown as Store,
    selectFeature: () => 0,
    actions: new Actions(actions),
    skipUntilObservable: of(true),
  }).subscribe();

  slice.next(1);
  actions.next(loaded());
  for (let change = 2; change <= 100; change++) {
    slice.next(change);
    vi.advanceTimersByTime(1);
  }
  vi.advanceTimersByTime(1000);

  expect(saved).toEqual([1, 100]);
  vi.useRealTimers();
});
