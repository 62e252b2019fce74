const LOCK = 'kavo-sign-in';
const LONGEST_WAIT = 15_000;

/**
 * Tabs share what they store of the sign-in. One that signs out must not be overtaken by another that is just being let
 * in or has new tokens to store. A tab that hangs holds nobody up for ever.
 */
export async function oneTabAtATime<T>(work: () => Promise<T>): Promise<T> {
  if (!('locks' in navigator)) {
    return work();
  }
  let hasBegun = false;
  const begin = () => {
    hasBegun = true;
    return work();
  };
  try {
    return await navigator.locks.request(LOCK, { signal: AbortSignal.timeout(LONGEST_WAIT) }, begin);
  } catch (error) {
    if (hasBegun) {
      throw error;
    }
    return work();
  }
}
