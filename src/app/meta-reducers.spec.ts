import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngrx/store';
import { getMetaReducers } from './meta-reducers';

it('the store outlives a reducer that fails', () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const count = (total = 0, { type }: { type: string }) => {
    if (type === 'broken') {
      throw new Error('broken');
    }
    return type === 'add' ? total + 1 : total;
  };
  TestBed.configureTestingModule({
    providers: [provideStore({ count }, { metaReducers: getMetaReducers() })],
  });
  const store = TestBed.inject(Store);
  ['add', 'broken', 'add'].forEach((type) => store.dispatch({ type }));
  expect(store.selectSignal(({ count }) => count as number)()).toBe(2);
});
