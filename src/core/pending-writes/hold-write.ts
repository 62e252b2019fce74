const nameOf = (id: string) => `kavo-write-${id}`;

/** What this tab holds. */
const own = new Set<string>();
/** Settles with the claims that were made so far. */
let claims: Promise<unknown> = Promise.resolve();

/**
 * Claims a stored write for this tab. Nothing comes back while another tab holds it; the claim of a tab that has gone is
 * void. What comes back gives the claim up.
 */
export function holdWrite(id: string): Promise<(() => void) | undefined> {
  if (!('locks' in navigator)) {
    // Sent twice, a creation is still made once: the server knows it by its id.
    return Promise.resolve(() => undefined);
  }
  const name = nameOf(id);
  const claim = new Promise<(() => void) | undefined>((resolve, reject) => {
    navigator.locks
      .request(name, { ifAvailable: true }, (lock) => {
        if (!lock) {
          return resolve(undefined);
        }
        own.add(name);
        return new Promise<void>((release) => resolve(release)).finally(() => own.delete(name));
      })
      .catch(reject);
  });
  claims = Promise.allSettled([claims, claim]);
  return claim;
}

/** Tells the stored writes that another tab is about to send, and of whose end this one hears nothing. */
export async function findForeignWrites(): Promise<(id: string) => boolean> {
  await claims;
  const { held = [] } = 'locks' in navigator ? await navigator.locks.query() : {};
  const foreign = new Set(held.map(({ name }) => name).filter((name = '') => !own.has(name)));
  return (id) => foreign.has(nameOf(id));
}
