import { fetchWithRetry } from '../fetch-with-retry';
import { type PushPayload } from './push-payload';

let isTracingEnabled = false;

export function setTracing(isEnabled: boolean): void {
  isTracingEnabled = isEnabled;
}

/** Reports a push to the server if the tenant wants it; neither the push nor the worker's life waits for it. */
export function tracePush(payload: PushPayload): void {
  if (!isTracingEnabled) {
    return;
  }
  fetchWithRetry(`${self.location.origin}/api/tracing`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Accept: 'application/json' },
    body: JSON.stringify(payload),
  }).then(
    () => console.debug('Tracking fetch triggered'),
    (error: unknown) => console.error('Tracking fetch error: ', error),
  );
}
