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

const feature = createFeature({
  name: 'counter',
  reducer: createReducer(
    initialState,
    on(restored, (_, { loadedState }) => loadedState),
    on(counted, ({ count }) => ({ count: count + 1 })),
  ),
});

function start(unpack?: () => (stored: Counter) => Promise<Counter>): Store {
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  const stored = { version: '1' };
  const life = sliceLife({
    feature,
    initialState,
    stored,
    fields: ['count'],
    unpack,
    restored,
    savedAfter: [counted],
  });
  startStore([provideState(feature), provideEffects(life)]);
  return TestBed.inject(Store);
}

it('writes many changes of a slice together, the last one included', async () => {
  const store = start();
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

it('begins without the last visit where that cannot be read, and keeps this one', async () => {
  const reported = vi.spyOn(console, 'error').mockReturnValue();
  const store = start(() => () => Promise.reject(new TypeError('There is no such list')));
  const put = vi.spyOn(keyValueStore, 'put');
  await vi.waitFor(() => {
    store.dispatch(counted());
    expect(put).toHaveBeenCalled();
  });
  expect(reported).toHaveBeenCalledOnce();
});
