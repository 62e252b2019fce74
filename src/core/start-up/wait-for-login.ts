import { endpoints } from '@kavo/platform/environment/endpoints';
import { fetchNoCache } from '@kavo/platform/requests/fetch-no-cache';
import { showNotice } from './show-notice';

/** In milliseconds. */
const PAUSE = 5000;

/** For the start page in the place of a login that could not be reached. Ends when the login itself is there. */
export async function waitForLogin(): Promise<void> {
  const tryAgain = () => location.reload();
  void showNotice({ text: 'offline', tryAgain });
  const look = async () => {
    const isReachable = await fetchNoCache(`${endpoints.tenantAssets}/runtime-config.json`).then(
      ({ ok }) => ok,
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
