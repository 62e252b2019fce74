/*
 * Runs the service against a real store with fake timers and lets two subscribers follow each
 * other, each standing for a screen. The first waits out the grace; the second shows what is kept
 * and what a short loss does.
 */
import { TestBed } from '@angular/core/testing';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { realTimeFeature } from '@kavo/real-time/real-time.reducer';
import { provideAppState } from '@kavo/store/app-state/provide-app-state';
import { provideState, provideStore, Store } from '@ngrx/store';
import { NetworkBannerService } from './network-banner.service';

it('tells every screen of a connection that is not there for five seconds', () => {
  vi.useFakeTimers();
  TestBed.configureTestingModule({
    providers: [provideStore(), provideAppState(), provideState(realTimeFeature)],
  });
  const store = TestBed.inject(Store);
  const { connectivityIssuePresent$ } = TestBed.inject(NetworkBannerService);
  const openScreen = () => {
    let isShown = false;
    const banner = connectivityIssuePresent$.subscribe((value) => (isShown = value));
    return { isShown: () => isShown, leave: () => banner.unsubscribe() };
  };

  // Nothing has opened the socket yet, so the wait begins with this first subscription.
  const first = openScreen();
  vi.advanceTimersByTime(4999);
  expect(first.isShown()).toBe(false);
  vi.advanceTimersByTime(1);
  expect(first.isShown()).toBe(true);
  first.leave();

  // The replayed value arrives during `subscribe`, without the clock moving.
  const second = openScreen();
  expect(second.isShown()).toBe(true);
  store.dispatch(RealTimeActions.socketOpened());
  expect(second.isShown()).toBe(false);
  store.dispatch(RealTimeActions.socketClosed());
  // 3000 ms are fewer than 5000, and reopening drops the pending timer, so even 5000 more bring
  // nothing.
  vi.advanceTimersByTime(3000);
  store.dispatch(RealTimeActions.socketOpened());
  vi.advanceTimersByTime(5000);
  expect(second.isShown()).toBe(false);
  vi.useRealTimers();
});
