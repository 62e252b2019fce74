import { TestBed } from '@angular/core/testing';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { provideEffects } from '@ngrx/effects';
import { createAction, createFeature, createReducer, on, props, provideState, Store } from '@ngrx/store';
import { startStore } from '../store.fixture';
import { sliceLife } from './slice-life';

interface Counter {
  count: number;
}

const initialState: Counter = { count: 0 };
const restored = createAction('restored', props<{ loadedState: Counter }>());
const counted = createAction('counted');

it('writes many changes of a slice together, the last one included', async () => {
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  const feature = createFeature({
    name: 'counter',
    reducer: createReducer(
      initialState,
      on(restored, (_, { loadedState }) => loadedState),
      on(counted, ({ count }) => ({ count: count + 1 })),
    ),
  });
  const stored = { version: '1' };
  const life = sliceLife({
    feature,
    initialState,
    stored,
    fields: ['count'],
    restored,
    savedAfter: [counted],
  });
  startStore([provideState(feature), provideEffects(life)]);
  const store = TestBed.inject(Store);
  const put = vi.spyOn(keyValueStore, 'put');
  await vi.waitFor(() => {
    store.dispatch(counted());
    expect(put).toHaveBeenCalled();
  });
  for (let change = 1; change <= 100; change++) {
    store.dispatch(counted());
  }

  const { count } = store.selectSignal(feature.selectCounterState)();
  await vi.waitFor(() => expect(put).toHaveBeenLastCalledWith('counter', expect.objectContaining({ count })));
  expect(put).toHaveBeenCalledTimes(2);
});
