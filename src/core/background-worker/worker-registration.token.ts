import { inject, InjectionToken } from '@angular/core';
import { RuntimeConfigService } from '../runtime-config/runtime-config.service';
import { registerBackgroundWorker } from './register-background-worker';

/** Whoever asks first has the background worker registered; where none can be, the promise brings nothing. */
export const WORKER_REGISTRATION = new InjectionToken<Promise<ServiceWorkerRegistration | undefined>>(
  'Background Worker Registration',
  { providedIn: 'root', factory: () => registerBackgroundWorker(inject(RuntimeConfigService)) },
);
