const KEY = 'login_failures';
const MOST_IN_A_ROW = 3;

/** Counts logins that came back without a sign-in, so that page and identity server do not bounce for ever. */
export const LoginFailures = {
  isOneTooMany(): boolean {
    const failures = Number(sessionStorage.getItem(KEY)) + 1;
    const isOneTooMany = failures >= MOST_IN_A_ROW;
    // Whoever tries again after that gets as many tries as before.
    sessionStorage.setItem(KEY, String(isOneTooMany ? 0 : failures));
    return isOneTooMany;
  },

  reset(): void {
    sessionStorage.removeItem(KEY);
  },
};
