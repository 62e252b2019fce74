import { fetchNoCache } from '@kavo/platform/requests/fetch-no-cache';
import { isOutOfReach } from '@kavo/platform/worker-contract';
import { endpointsOf, signInConfig } from '../sign-in/keycloak-config';
import { showNotice } from './show-notice';

/** In milliseconds. */
const PAUSE = 5000;

/** For the start page in the place of a login that could not be reached. Ends when the login itself is there. */
export async function waitForLogin(): Promise<void> {
  const [visit] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  const tryAgain = () => location.reload();
  // The worker passes the status on.
  void showNotice({ text: isOutOfReach(visit?.responseStatus) ? 'unavailable' : 'offline', tryAgain });
  const look = async () => {
    const isReachable = await fetchNoCache(endpointsOf(signInConfig()).realmUrl).then(
      ({ status }) => !isOutOfReach(status),
      () => false,
    );
    if (isReachable) {
      tryAgain();
    } else {
      setTimeout(look, PAUSE);
    }
  };
  setTimeout(look, PAUSE);
}
