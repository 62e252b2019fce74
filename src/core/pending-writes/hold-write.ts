const nameOf = (id: string) => `kavo-write-${id}`;

/** What this tab holds or has asked for. */
const own = new Set<string>();

/**
 * Claims a stored write for this tab. Nothing comes back while another tab holds it; the claim of a tab that has gone is
 * void. What comes back gives the claim up.
 */
export function holdWrite(id: string): Promise<(() => void) | undefined> {
  if (!('locks' in navigator)) {
    // Sent twice, a creation is still made once: the server knows it by its id.
    return Promise.resolve(() => undefined);
  }
  own.add(nameOf(id));
  return new Promise((resolve, reject) => {
    navigator.locks
      .request(nameOf(id), { ifAvailable: true }, (lock) =>
        lock ? new Promise<void>((release) => resolve(release)) : resolve(undefined),
      )
      .finally(() => own.delete(nameOf(id)))
      .catch(reject);
  });
}

/** Tells the stored writes that another tab is about to send, and of whose end this one hears nothing. */
export async function findForeignWrites(): Promise<(id: string) => boolean> {
  const { held = [] } = 'locks' in navigator ? await navigator.locks.query() : {};
  const foreign = new Set(held.map(({ name }) => name).filter((name = '') => !own.has(name)));
  return (id) => foreign.has(nameOf(id));
}
