import { environment } from '@kavo/platform/environment/build';
import { environmentCookies, serverAppVersion } from '@kavo/platform/environment/cookies';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { whenIdle } from '@kavo/platform/page/when-idle';
import { type InitMessage, WorkerMessage } from '@kavo/platform/worker-contract';
import { type RuntimeConfigService } from '../runtime-config/runtime-config.service';
import { sendWorkerTrace } from './send-worker-trace';
import { tellAddress } from './tell-address';

export async function registerBackgroundWorker({
  tracingEnabled,
}: Pick<RuntimeConfigService, 'tracingEnabled'>): Promise<ServiceWorkerRegistration | undefined> {
  if (!('serviceWorker' in navigator) || !environment.swEnabled || isNativeApp) {
    return undefined;
  }
  navigator.serviceWorker.addEventListener('message', tellAddress);
  await whenIdle();
  try {
    const { Workbox } = await import('workbox-window');
    const worker = new Workbox('/service-worker.js');
    worker.messageSW({ type: WorkerMessage.getVersion }).then(
      (version) => console.log('SW Version:', version),
      (error: unknown) => console.error(error),
    );
    if (tracingEnabled) {
      worker.addEventListener('installed', ({ isUpdate }) =>
        sendWorkerTrace(isUpdate ? 'sw-installed-update' : 'sw-installed-first'),
      );
      worker.addEventListener('waiting', () => sendWorkerTrace('sw-waiting'));
      worker.addEventListener('controlling', () => sendWorkerTrace('sw-controlling'));
      worker.addEventListener('activated', () => sendWorkerTrace('sw-activated'));
    }
    const registration = await worker.register();
    if (registration?.active && !navigator.serviceWorker.controller) {
      returnUnderWorker(registration).catch(reportFailure);
    }
    navigator.serviceWorker.controller?.postMessage({
      type: WorkerMessage.init,
      version: serverAppVersion,
      isTracingEnabled: tracingEnabled ?? false,
      isErrorReportingEnabled: environmentCookies.sentryEnabled,
    } satisfies InitMessage);
    return registration;
  } catch (error) {
    reportFailure(error);
    return undefined;
  }
}

const reportFailure = (error: unknown) => console.error('[WB REGISTRATION]: ', error);

/**
 * The worker was about to be removed when this page was loaded, and stays now. It may hold a former build; the next one takes
 * control by itself.
 */
async function returnUnderWorker(registration: ServiceWorkerRegistration): Promise<void> {
  await registration.update();
  if (!registration.installing && !registration.waiting) {
    registration.active?.postMessage({ type: WorkerMessage.takeControl });
  }
}
