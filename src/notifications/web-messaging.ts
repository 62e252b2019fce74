import { inject, InjectionToken } from '@angular/core';
import { WORKER_REGISTRATION } from '@kavo/core/background-worker/worker-registration.token';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';

/** Gives a browser the token under which push messages reach it. */
export interface WebMessaging {
  requestToken: () => Promise<string | null>;
  /** Never asks the user for anything. */
  currentToken: () => Promise<string | null>;
  deleteToken: () => Promise<void>;
}

/** Absent for tenants without push messages; the vendor's client loads when a token is wanted. */
export const WEB_MESSAGING = new InjectionToken<WebMessaging | undefined>('Web Messaging', {
  providedIn: 'root',
  factory: () => {
    const settings = inject(RuntimeConfigService).firebaseConfig();
    const registration = inject(WORKER_REGISTRATION);
    if (!settings) {
      return undefined;
    }
    const client = async () => {
      const worker = await registration;
      if (!worker) {
        // The vendor's client would look for a worker of its own.
        throw new Error('Push messages need the background worker');
      }
      const { FirebaseMessaging } = await import('./firebase-messaging');
      return new FirebaseMessaging(settings, worker);
    };
    return {
      requestToken: async () => (await client()).requestToken(),
      currentToken: async () =>
        globalThis.Notification?.permission === 'granted' ? (await client()).requestToken() : null,
      deleteToken: async () => (await client()).deleteToken(),
    };
  },
});
