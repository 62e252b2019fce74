/*
 * Feeds made-up touch events to `track()` and checks the last value it emits, without the
 * directive or `init()`.
 */
import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideAppState } from '@kavo/store/app-state/provide-app-state';
import { provideStore } from '@ngrx/store';
import { PullToRefreshService } from './pull-to-refresh.service';

describe('pulling a list down', () => {
  // The reset after `finish()` waits on a timer, which the tests move forward by hand.
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  function start() {
    TestBed.configureTestingModule({ providers: [provideStore(), provideAppState()] });
    const service = TestBed.inject(PullToRefreshService);
    const list = document.createElement('div');
    const values: number[] = [];
    service.track(new ElementRef(list)).subscribe((value) => values.push(value));
    const touch = (type: string, clientY = 0) =>
      list.dispatchEvent(Object.assign(new Event(type), { touches: [{ clientY }] }));
    const pull = (distance: number) => {
      touch('touchstart', 10);
      touch('touchmove', 10 + distance);
      touch('touchend');
      // Stays undefined as long as nothing was emitted, since `scan` doesn't emit its seed.
      return values.at(-1);
    };
    return { service, list, pull };
  }

  it('refreshes it beyond 100 px, and stays put until a second after the refresh', () => {
    const { service, pull } = start();
    // Moving gives 99.01, not above 100, so the release falls back to 0 + 0.01.
    expect(pull(99)).toBe(0.01);
    expect(pull(150)).toBe(100);
    // At the threshold further touches change nothing; only the reset leads back to 0.
    expect(pull(20)).toBe(100);
    service.finish();
    vi.advanceTimersByTime(1000);
    expect(pull(20)).toBe(0.01);
  });

  it('does nothing when the list is scrolled', () => {
    const { list, pull } = start();
    list.scrollTop = 1;
    // `touchstart` is dropped unless `scrollTop` is 0, so the move after it has no listener.
    expect(pull(150)).toBeUndefined();
  });
});
