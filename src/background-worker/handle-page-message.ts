import { type InitMessage, SharedKey, WorkerMessage } from '@kavo/platform/worker-contract';
import { setErrorReporting } from './error-reporting';
import { setTracing } from './push/trace-push';
import { replaceSharedValue } from './session/shared-records';

declare const self: ServiceWorkerGlobalScope;

const VERSION = '1.0.0';

type PageMessage =
  { type: (typeof WorkerMessage)['skipWaiting' | 'takeControl' | 'getVersion' | 'goToLogin'] } | InitMessage;

export function handlePageMessage(event: ExtendableMessageEvent): void {
  const message = event.data as PageMessage | null;
  if (!message) {
    return;
  }
  console.log(`[SW] Received message of type '${message.type}'`);
  switch (message.type) {
    case WorkerMessage.skipWaiting:
      console.log('[SW] skip waiting');
      event.waitUntil(self.skipWaiting());
      break;
    case WorkerMessage.takeControl:
      event.waitUntil(self.clients.claim());
      break;
    case WorkerMessage.getVersion:
      event.ports[0]?.postMessage(VERSION);
      break;
    case WorkerMessage.goToLogin:
      event.waitUntil(replaceSharedValue(SharedKey.isAtLogin, true));
      break;
    case WorkerMessage.init:
      setTracing(message.isTracingEnabled ?? false);
      setErrorReporting(message.isErrorReportingEnabled ?? false, message.version ?? VERSION);
      break;
  }
}
