/**
 * Claims a stored write for this tab. Nothing comes back while another tab holds it; the claim of a tab that has gone is
 * void. What comes back gives the claim up.
 */
export function holdWrite(id: string): Promise<(() => void) | undefined> {
  if (!('locks' in navigator)) {
    // Sent twice, a creation is still made once: the server knows it by its id.
    return Promise.resolve(() => undefined);
  }
  return new Promise((resolve, reject) => {
    navigator.locks
      .request(`kavo-write-${id}`, { ifAvailable: true }, (lock) =>
        lock ? new Promise<void>((release) => resolve(release)) : resolve(undefined),
      )
      .catch(reject);
  });
}
