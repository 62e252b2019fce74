import { WorkerMessage } from '@kavo/platform/worker-contract';

/** Answers the background worker when it asks where this page is. */
export function tellAddress({ data, ports }: MessageEvent<{ type?: string } | null>): void {
  if (data?.type === WorkerMessage.getAddress) {
    ports[0]?.postMessage(location.href);
  }
}
