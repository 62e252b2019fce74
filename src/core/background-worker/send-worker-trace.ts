type WorkerTrace =
  'sw-installed-first' | 'sw-installed-update' | 'sw-waiting' | 'sw-controlling' | 'sw-activated';

/** Tells the server how far the background worker has come. */
export function sendWorkerTrace(event: WorkerTrace): void {
  fetch('/api/tracing', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Accept: 'application/json' },
    body: JSON.stringify({ event }),
  }).then(
    () => console.debug('Tracking fetch triggered'),
    (error: unknown) => console.error('Tracking fetch error: ', error),
  );
}
