import { WorkerMessage } from '@kavo/platform/worker-contract';

declare const self: ServiceWorkerGlobalScope;

export type OpenWindow = {
  client: WindowClient;
  /** What the window shows now; the client's own `url` stays the one that was loaded. */
  address: string;
};

/** In milliseconds. Some browsers let a click open or focus a window for no longer than a second. */
const LONGEST_ANSWER = 300;

export async function findWindows(): Promise<OpenWindow[]> {
  const clients = await self.clients.matchAll({ type: 'window', includeUncontrolled: true });
  return Promise.all(
    clients
      // Frames inside a page are listed too, and some have no address of their own.
      .filter(({ url }) => url.startsWith(self.location.origin))
      .map(async (client) => ({ client, address: await askAddress(client) })),
  );
}

/** A page that sleeps, still starts or is not the app's does not answer: it counts as where it was loaded. */
function askAddress(client: WindowClient): Promise<string> {
  return new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = ({ data }: MessageEvent<string>) => resolve(data);
    client.postMessage({ type: WorkerMessage.getAddress }, [port2]);
    setTimeout(() => resolve(client.url), LONGEST_ANSWER);
  });
}
