/** What this tab is about to send. No other tab sends it meanwhile; what a closed tab had claimed is free. */
export class WriteClaims {
  /** From the moment in which this tab asks for the claim. */
  private readonly own = new Set<string>();

  /** Gives what releases the claim; nothing if another tab still has it after `patience`, in milliseconds. */
  async claim(id: string, patience = 0): Promise<(() => void) | undefined> {
    if (this.own.has(id)) {
      return undefined;
    }
    this.own.add(id);
    // Without locks two tabs may send the same: a creation is still made once, for the server knows it by its id.
    const release = 'locks' in navigator ? await lock(`kavo-write-${id}`, patience) : () => undefined;
    if (!release) {
      this.own.delete(id);
      return undefined;
    }
    return () => {
      this.own.delete(id);
      release();
    };
  }
}

function lock(name: string, patience: number): Promise<(() => void) | undefined> {
  return new Promise((resolve) => {
    const giveUp = new AbortController();
    const timer = patience && setTimeout(() => giveUp.abort(), patience);
    navigator.locks
      .request(name, patience ? { signal: giveUp.signal } : { ifAvailable: true }, (held) => {
        clearTimeout(timer);
        return held ? new Promise<void>((release) => resolve(release)) : resolve(undefined);
      })
      .catch(() => resolve(undefined));
  });
}
