import { type OpenChannelMessage, WorkerMessage } from '@kavo/platform/worker-contract';
import { filter, map, startWith, Subject, type Observable } from 'rxjs';

const KEY = 'requested_path';

const requests = new Subject<void>();

/*
 * The browser delivers the worker's messages as soon as the page is parsed. A page that still starts keeps the
 * path where it also outlives the way over the login.
 */
navigator.serviceWorker?.addEventListener(
  'message',
  ({ data }: MessageEvent<Partial<OpenChannelMessage> | null>) => {
    console.log(`Received ServiceWorker Message from type='${data?.type}'`);
    if (data?.type === WorkerMessage.openChannel && data.path) {
      sessionStorage.setItem(KEY, data.path);
      requests.next();
    }
  },
);

/** The routes that clicked notifications ask for, one from before the subscription included. */
export const requestedPaths$: Observable<string> = requests.pipe(
  startWith(undefined),
  map(() => {
    const path = sessionStorage.getItem(KEY);
    sessionStorage.removeItem(KEY);
    return path;
  }),
  filter((path) => path !== null),
);
