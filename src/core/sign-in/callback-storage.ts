const PREFIX = 'kc-callback-';
const LIFETIME = 3_600_000;

/** One way to the login that this browser has begun; its answer must name the same state. */
interface LoginAttempt {
  state: string;
  nonce: string;
  redirectUri: string;
}

type StoredAttempt = LoginAttempt & { expires: number };

function read(key: string): StoredAttempt | null {
  try {
    return JSON.parse(localStorage.getItem(key) ?? 'null') as StoredAttempt | null;
  } catch {
    return null;
  }
}

export const CallbackStorage = {
  add(attempt: LoginAttempt): void {
    CallbackStorage.clearExpired();
    localStorage.setItem(
      PREFIX + attempt.state,
      JSON.stringify({ ...attempt, expires: Date.now() + LIFETIME }),
    );
  },

  /** Each attempt can be taken once. */
  get(state: string): LoginAttempt | null {
    CallbackStorage.clearExpired();
    const attempt = read(PREFIX + state);
    localStorage.removeItem(PREFIX + state);
    return attempt;
  },

  clearExpired(): void {
    Object.keys(localStorage)
      .filter((key) => key.startsWith(PREFIX) && !((read(key)?.expires ?? 0) >= Date.now()))
      .forEach((key) => localStorage.removeItem(key));
  },
};
