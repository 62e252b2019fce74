import { Injectable } from '@angular/core';
import { draftsTable, flattenDraftIdentity, type DraftIdentity } from '../databases/drafts-table';
import { currentActor } from '../sign-in/current-actor';

/** In milliseconds: typing writes a draft twice a second at most. */
const WRITE_INTERVAL = 500;

/** Keeps what somebody has typed and not sent yet, also over a reload. */
@Injectable({ providedIn: 'root' })
export class DraftsService {
  /** The latest of each draft that is still to be written, by its flat identity. */
  private readonly waiting = new Map<string, { identity: DraftIdentity; payload: unknown }>();

  constructor() {
    // The page may not come back from there.
    document.addEventListener('visibilitychange', () => {
      if (document.visibilityState === 'hidden') {
        [...this.waiting.keys()].forEach((key) => this.write(key));
      }
    });
  }

  saveDraft(identity: DraftIdentity, payload: unknown): void {
    const key = flattenDraftIdentity(identity);
    if (key) {
      if (!this.waiting.has(key)) {
        setTimeout(() => this.write(key), WRITE_INTERVAL);
      }
      this.waiting.set(key, { identity, payload });
    }
  }

  async getDraft<Payload, Fallback = undefined>(
    identity: DraftIdentity,
    fallback?: Fallback,
  ): Promise<Payload | Fallback> {
    const key = flattenDraftIdentity(identity);
    const waiting = key && this.waiting.get(key);
    const payload = waiting ? waiting.payload : key && (await draftsTable.get(identity));
    return (payload as Payload) || (fallback as Fallback);
  }

  async clearDraft(identity: DraftIdentity): Promise<void> {
    const key = flattenDraftIdentity(identity);
    if (key) {
      this.waiting.delete(key);
      await draftsTable.clear(identity);
    }
  }

  private write(key: string): void {
    const draft = this.waiting.get(key);
    this.waiting.delete(key);
    // Whoever signs out, here or in another tab, leaves nothing behind on the device.
    if (draft && currentActor.id) {
      void draftsTable.put({ owner: draft.identity.owner, ID: draft.identity.ID, payload: draft.payload });
    }
  }
}
