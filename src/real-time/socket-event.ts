/*
 * Tagged union of connection changes and messages; only `SocketContent` carries data.
 */
import { type RealTimeUpdate } from '@kavo/core-api/real-time-update.dto';

export type SocketEvent =
  { tag: 'SocketOpened' } | { tag: 'SocketClosed' } | { tag: 'SocketContent'; content: RealTimeUpdate };
