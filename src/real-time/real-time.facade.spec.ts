/*
 * Dispatches the connection actions to a real store and checks what the facade makes of them, for
 * one listener from the start and one that joins during a loss.
 */
import { TestBed } from '@angular/core/testing';
import { provideEffects } from '@ngrx/effects';
import { provideState, provideStore, Store } from '@ngrx/store';
import { RealTimeActions } from './real-time.actions';
import { RealTimeFacade } from './real-time.facade';
import { realTimeFeature } from './real-time.reducer';

it('tells of a connection that came back, but not of the first one', () => {
  TestBed.configureTestingModule({
    providers: [provideStore(), provideState(realTimeFeature), provideEffects()],
  });
  const store = TestBed.inject(Store);
  const facade = TestBed.inject(RealTimeFacade);
  const isOpen: boolean[] = [];
  const seen = { fromStart: 0, late: 0 };
  facade.getSocketIsOpen.subscribe((open) => isOpen.push(open));
  facade.getSocketReopened().subscribe(() => (seen.fromStart += 1));

  store.dispatch(RealTimeActions.socketOpened());
  expect(seen.fromStart).toBe(0);
  store.dispatch(RealTimeActions.socketClosed());
  // `pairwise` starts empty for each subscriber. This one never saw the closing, so the opening
  // that follows has no partner and is not reported.
  facade.getSocketReopened().subscribe(() => (seen.late += 1));
  store.dispatch(RealTimeActions.socketOpened());

  expect(seen).toEqual({ fromStart: 1, late: 0 });
  // The first `false` is the initial state, delivered on subscription.
  expect(isOpen).toEqual([false, true, false, true]);
});
