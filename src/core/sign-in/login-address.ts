import { generateUuid } from '@kavo/platform/text/uuid';
import { WorkerMessage } from '@kavo/platform/worker-contract';
import { CallbackStorage } from './callback-storage';
import { keepHistoryEntry } from './history-entry';
import { type KeycloakConfig } from './keycloak-config';

/** The address of the login, whose answer will be recognised. */
export function createLoginAddress(
  authorizeUrl: string,
  { clientId, redirectUri }: Pick<KeycloakConfig, 'clientId' | 'redirectUri'>,
): string {
  const state = generateUuid();
  const cameFrom = redirectUri || location.href;
  keepHistoryEntry();
  void tellWorker();
  CallbackStorage.add({ state, nonce: generateUuid(), redirectUri: cameFrom });
  const parameters = {
    client_id: clientId,
    redirect_uri: cameFrom,
    state,
    response_mode: 'fragment',
    response_type: 'code',
    scope: 'openid offline_access',
  };
  const query = Object.entries(parameters).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
  return `${authorizeUrl}?${query.join('&')}`;
}

/** It notes that, for this page is gone before a database could do it, and shall not wait. */
async function tellWorker(): Promise<void> {
  const worker =
    navigator.serviceWorker?.controller ??
    // After a reload that passes every cache it does not control the page.
    (await navigator.serviceWorker?.getRegistration())?.active;
  worker?.postMessage({ type: WorkerMessage.goToLogin });
}
