/** What the page and the background worker must agree on. The worker's bundle takes nothing else from the app. */

export const KEY_VALUE_DATABASE = 'kavo-keyvalue-db';
export const KEY_VALUE_TABLE = 'generalPurpose';

/** Keys of the key-value table that both sides read or write. */
export const SharedKey = {
  accessToken: 'token',
  refreshToken: 'refresh_token',
  signInConfig: 'config',
  tenant: 'tenant',
} as const;

/** Types of the messages that page and worker send each other. */
export const WorkerMessage = {
  skipWaiting: 'SKIP_WAITING',
  getVersion: 'GET_VERSION',
  init: 'INIT_SW',
  openChannel: 'OPEN_CHANNEL',
  /** Asks a page for its address, which it answers on the first port of the message. */
  getAddress: 'GET_ADDRESS',
} as const;

/** Sent to the worker that controls the page, at every start of the page. */
export type InitMessage = {
  type: typeof WorkerMessage.init;
  /** The version of the web build, which error reports name. */
  version?: string;
  isTracingEnabled?: boolean;
  isErrorReportingEnabled?: boolean;
};

/** Sent to the window that shall show what a clicked notification is about. */
export type OpenChannelMessage = {
  type: typeof WorkerMessage.openChannel;
  /** A route of the app, beginning with "/". */
  path: string;
};

/** A request with this header is answered by the server, whatever the worker has stored. */
export const BYPASS_CACHE_HEADER = 'bypass-sw-cache';
