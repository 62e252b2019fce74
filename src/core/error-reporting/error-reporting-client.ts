import { environmentCookies, serverAppVersion } from '@kavo/platform/environment/cookies';
import {
  breadcrumbsIntegration,
  browserTracingIntegration,
  captureConsoleIntegration,
  init,
  setTags,
} from '@sentry/browser';
import { currentActor } from '../sign-in/current-actor';
import { withoutAddressDetails } from './without-address-details';

export { addBreadcrumb, captureException, captureMessage } from '@sentry/browser';

type BraveNavigator = Navigator & { brave?: { isBrave?: () => Promise<boolean> } };

export async function startClient(): Promise<void> {
  init({
    dsn: environmentCookies.sentryDsn,
    release: serverAppVersion,
    environment: environmentCookies.sentryEnvironment,
    tracesSampleRate: environmentCookies.sentryTracingRate,
    ignoreErrors: [/NatsError.*WebSocket.socket.onerror.*/, /NatsError: TIMEOUT/],
    integrations: [
      captureConsoleIntegration({ levels: ['error', 'debug'] }),
      // Both would name elements by their labels, which hold the names of files, colleagues and posts.
      breadcrumbsIntegration({ dom: false }),
      browserTracingIntegration({ webVitals: { ignore: ['cls', 'inp', 'lcp'] } }),
    ],
    beforeBreadcrumb: withoutAddressDetails,
    beforeSend: (event) => withoutAddressDetails({ ...event, user: reporter() }),
    beforeSendSpan: withoutAddressDetails,
    // Spans carry queries and fragments also apart from their addresses.
    dataCollection: { urlQueryParams: false },
  });
  const isBrave = (await (navigator as BraveNavigator).brave?.isBrave?.()) ?? false;
  setTags({ tenant: environmentCookies.cookieTenant, client_id: environmentCookies.cookieClientId, isBrave });
}

function reporter() {
  const { id, username } = currentActor.get();
  return { id, username };
}
