/** What the page and the background worker must agree on. The worker's bundle takes little else from the app. */

export const KEY_VALUE_DATABASE = 'kavo-keyvalue-db';
export const KEY_VALUE_TABLE = 'generalPurpose';

/** Keys of the key-value table that both sides read or write. */
export const SharedKey = {
  accessToken: 'token',
  refreshToken: 'refresh_token',
  /** When the access token came, in milliseconds since 1970 by the clock of the device. */
  tokenArrival: 'token_arrival',
  signInConfig: 'config',
  tenant: 'tenant',
  /**
   * From going to the login until somebody is signed in: whoever sits there may be somebody else. A sign-in
   * leaves `false`, since the worker changes only what exists.
   */
  isAtLogin: 'is_at_login',
} as const;

/** Types of the messages that page and worker send each other. */
export const WorkerMessage = {
  skipWaiting: 'SKIP_WAITING',
  /** From a page that no worker controls, though there is one. */
  takeControl: 'TAKE_CONTROL',
  getVersion: 'GET_VERSION',
  init: 'INIT_SW',
  openChannel: 'OPEN_CHANNEL',
  /** Tells the worker that the page is about to. */
  goToLogin: 'GO_TO_LOGIN',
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

/** Whether a gateway has answered in the place of the server behind it, as while that one restarts. */
export const isOutOfReach = (status?: number): boolean => status === 502 || status === 503 || status === 504;

/**
 * Whether an answer is the start page of the app. A gateway or a network may put a login of its own in its place; stored,
 * that would last until the next version.
 */
export const isStartPage = async (answer: Response): Promise<boolean> =>
  answer.ok && (await answer.clone().text()).includes('<kavo-root');

/** A request with this header is answered by the server, whatever the worker has stored. */
export const BYPASS_CACHE_HEADER = 'bypass-sw-cache';

/** In seconds. An access token with less life left is renewed before it is used. */
const LEAST_TOKEN_LIFE = 300;

/**
 * Whether an access token has to be renewed. Its life is counted from its arrival by the clock of the device, which may
 * be wrong by hours; a clock that was set back since then tells nothing, and a new token is sure.
 */
export function isTokenDue(
  { exp, iat }: { exp: number; iat?: number },
  arrival: number | null | undefined,
  now = Date.now(),
): boolean {
  if (iat === undefined || arrival == null) {
    return exp - Math.ceil(now / 1000) < LEAST_TOKEN_LIFE;
  }
  const age = Math.ceil((now - arrival) / 1000);
  return age < 0 || exp - iat - age < LEAST_TOKEN_LIFE;
}

const SIGN_IN_LOCK = 'kavo-sign-in';
/** In milliseconds. */
const LONGEST_WAIT = 15_000;

/** In milliseconds: so long everybody else waits for a renewal whose answer does not come. */
export const LONGEST_RENEWAL = 60_000;

/**
 * Tabs and the worker share what they store of the sign-in. One that signs out must not be overtaken by another that is
 * just being let in or has new tokens to store, and a refresh token may be good for one time only. Who signs in or out
 * passes a tab that hangs; a renewal that did so would sign everybody out.
 */
export async function oneTabAtATime<T>(work: () => Promise<T>, { mayPass = false } = {}): Promise<T> {
  if (!('locks' in navigator)) {
    return work();
  }
  let hasBegun = false;
  const begin = () => {
    hasBegun = true;
    return work();
  };
  const options = mayPass ? { signal: AbortSignal.timeout(LONGEST_WAIT) } : {};
  try {
    return await navigator.locks.request(SIGN_IN_LOCK, options, begin);
  } catch (error) {
    if (hasBegun) {
      throw error;
    }
    return work();
  }
}
