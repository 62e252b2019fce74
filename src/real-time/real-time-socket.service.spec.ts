/*
 * Runs the socket service for ten minutes of fake time against a server that accepts each
 * connection and has closed it by the next look, and counts the openings.
 */
import { TestBed } from '@angular/core/testing';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { TOKEN_CALLBACK } from '@kavo/core/sign-in/access-token';
import { of } from 'rxjs';
import { RealTimeSocketService } from './real-time-socket.service';

/**
 * `vi.mock` is moved above the imports, so what its factory uses has to be hoisted as well.
 */
const connect = vi.hoisted(() => vi.fn());
vi.mock('@nats-io/nats-core', () => ({ wsconnect: connect, jwtAuthenticator: () => undefined }));

it('leaves a server alone that takes everybody and drops them at once', async () => {
  // Before `init`, or the status timer and the waits would run on the real clock.
  vi.useFakeTimers();
  connect.mockImplementation(async () => ({
    isClosed: () => true,
    subscribe: () => undefined,
    flush: async () => undefined,
  }));
  TestBed.configureTestingModule({
    providers: [
      { provide: TOKEN_CALLBACK, useValue: () => of('token') },
      { provide: RuntimeConfigService, useValue: { tenant: 'acme' } },
    ],
  });
  TestBed.inject(RealTimeSocketService).init();
  for (let second = 0; second < 600; second++) {
    await vi.advanceTimersByTimeAsync(1000);
    // The service loads its client with `import()`, which no fake timer moves on.
    await vi.dynamicImportSettled();
  }
  vi.useRealTimers();

  // Every opening loads all lists.
  expect(connect.mock.calls.length).toBeGreaterThan(10);
  // Each loss comes early, so the longest wait doubles from 2000 to 4000 and on to 32000 ms. If it
  // stayed at 2000, there would be well over 80 openings.
  expect(connect.mock.calls.length).toBeLessThan(80);
});
