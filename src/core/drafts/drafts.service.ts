import { Injectable } from '@angular/core';
import { generateUuid } from '@kavo/platform/text/uuid';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { filter, map, type Observable, Subject } from 'rxjs';
import {
  type DraftIdentity,
  type DraftRecord,
  draftsTable,
  flattenDraftIdentity,
} from '../databases/drafts-table';
import { pendingActionsTable } from '../databases/pending-actions-table';
import { currentActor } from '../sign-in/current-actor';
import { isBegun, joinDrafts, nameOf, type WrittenDraft } from './written-draft';

/** In milliseconds: typing writes a draft twice a second at most. */
const WRITE_INTERVAL = 500;
/** In milliseconds: some browsers' databases hang. What is read later joins what was typed by then. */
const LONGEST_READ = 3000;

/** What another tab has made of a draft. Nothing is left of one that was sent. */
export interface DraftChange<Payload> {
  /** As all tabs knew it. */
  before?: Payload;
  now?: Payload;
}

/**
 * Keeps what somebody has typed and not sent yet, also over a reload. All tabs share it: who has changed nothing says
 * nothing, and who hears of a change or of the sending follows.
 */
@Injectable({ providedIn: 'root' })
export class DraftsService {
  /** As all tabs know them, by their flat identities. */
  private readonly shared = new Map<string, DraftRecord>();
  /** Changed here, and still to be told and written. */
  private readonly changed = new Map<string, DraftRecord>();
  /** Being read from the device, and until when somebody waits for that. */
  private readonly reading = new Map<string, { isRead: Promise<void>; isOver: Promise<unknown> }>();
  /** Sent, but not stored as a write yet: until then they are not written over. */
  private readonly leaving = new Map<string, Promise<unknown>>();
  private readonly heard = new Subject<DraftChange<unknown> & { key: string }>();
  /** Older browsers have none. */
  private readonly otherTabs = 'BroadcastChannel' in window ? new BroadcastChannel('kavo-drafts') : undefined;
  constructor() {
    // The page may not come back from there.
    document.addEventListener('visibilitychange', () => {
      if (document.visibilityState === 'hidden') {
        [...this.changed.keys()].forEach((key) => void this.write(key));
      }
    });
    this.otherTabs?.addEventListener('message', ({ data }: MessageEvent<DraftRecord>) => this.hear(data));
  }

  /** Of an emptied field `undefined` is saved. */
  saveDraft(identity: DraftIdentity, payload: unknown): void {
    const key = flattenDraftIdentity(identity);
    if (!key) {
      return;
    }
    if (deepEqual(payload, this.shared.get(key)?.payload)) {
      this.changed.delete(key);
      return;
    }
    if (!this.changed.has(key)) {
      this.writeSoon(key);
    }
    const isRefused = this.newest(key)?.isRefused && isBegun((payload ?? {}) as WrittenDraft);
    this.changed.set(key, { ...toRecord(identity, payload), isRefused });
  }

  /** As far as it is known by now. */
  latest<Payload>(identity: DraftIdentity): Payload | undefined {
    return this.newest(flattenDraftIdentity(identity) ?? '')?.payload as Payload | undefined;
  }

  async getDraft<Payload, Fallback = undefined>(
    identity: DraftIdentity,
    fallback?: Fallback,
  ): Promise<Payload | Fallback> {
    const key = flattenDraftIdentity(identity);
    // Other tabs tell of every change; where they cannot, only the device knows the newest.
    const isKnown = key && (this.changed.has(key) || (this.otherTabs && this.shared.has(key)));
    if (key && !isKnown) {
      await (this.reading.get(key) ?? this.read(key, identity)).isOver;
    }
    return ((key && this.newest(key)?.payload) || fallback) as Payload | Fallback;
  }

  /** For what is made of `payload`: two tabs that send the same draft at the same time make one thing of it. */
  newId(identity: DraftIdentity | undefined, payload: unknown): string {
    const key = flattenDraftIdentity(identity) ?? '';
    const draft = this.newest(key);
    if (draft?.id && payload !== undefined && deepEqual(payload, draft.payload)) {
      return draft.id;
    }
    const id = generateUuid();
    if (draft) {
      this.changed.set(key, { ...draft, id });
    }
    return id;
  }

  /** What other tabs make of it, for whoever shows it. */
  changes$<Payload>(identity: DraftIdentity): Observable<DraftChange<Payload>> {
    const key = flattenDraftIdentity(identity);
    return this.heard.pipe(
      filter((change) => change.key === key),
      map((change) => change as DraftChange<Payload>),
    );
  }

  async clearDraft(identity: DraftIdentity): Promise<void> {
    const key = flattenDraftIdentity(identity);
    if (key) {
      this.changed.delete(key);
      if (!this.isUnread(key) && (!this.shared.has(key) || this.shared.get(key)?.payload !== undefined)) {
        await this.share(key, toRecord(identity));
      }
    }
  }

  /** Takes back what could not be sent, and remembers that until it is sent or emptied; `whenKept` tells when a reload loses none. */
  async giveBack(identity: DraftIdentity, payload: unknown): Promise<void> {
    const key = flattenDraftIdentity(identity);
    if (key) {
      this.changed.set(key, { ...toRecord(identity, payload), isRefused: true });
      await this.write(key);
    }
  }

  /** Ends when the device has kept what was given back, however long it takes. */
  async whenKept(): Promise<void> {
    await Promise.all([...this.reading.values()].map(({ isRead }) => isRead));
    await draftsTable.settle();
  }

  /** What each of those is called that could not be sent and were given back. */
  async listRefused(): Promise<string[]> {
    const stored = (await draftsTable.list()).map((draft) => [flattenDraftIdentity(draft), draft] as const);
    return [...new Map([...stored, ...this.shared, ...this.changed]).values()]
      .filter(({ isRefused }) => isRefused)
      .map(({ payload }) => nameOf(payload as WrittenDraft));
  }

  /**
   * A write is made of the draft that has its id. No tab shows that any more; on the device it stays until the write
   * `isStored`, for the page may end before.
   */
  async letGo(id: string, isStored: Promise<unknown>): Promise<void> {
    const [key, draft] =
      [...this.changed, ...this.shared].find(([, each]) => each.id === id && each.payload) ?? [];
    if (!key || !draft || this.isUnread(key)) {
      return;
    }
    void this.write(key);
    this.leaving.set(key, isStored);
    this.tell(key, toRecord(draft));
    await isStored;
    if (this.leaving.get(key) === isStored) {
      this.leaving.delete(key);
      await this.write(key);
      await this.forget(id);
    }
  }

  /** Takes the draft of a write from the device. */
  async forget(id: string): Promise<void> {
    const draft = await draftsTable.find(id);
    const key = flattenDraftIdentity(draft) ?? '';
    const latest = this.shared.get(key);
    // The next text may be on its way there.
    if (draft && (!latest?.payload || latest.id === id)) {
      // Also for a tab that was opened meanwhile, and shows it.
      await this.share(key, toRecord(draft));
    }
  }

  private newest(key: string): DraftRecord | undefined {
    return this.changed.get(key) ?? this.shared.get(key);
  }

  /** What stands on the device has been seen by nobody here: it is neither written over nor sent. */
  private isUnread(key: string | null): boolean {
    return !!key && this.reading.has(key) && !this.shared.has(key);
  }

  private read(key: string, identity: DraftIdentity) {
    const isRead = this.find(identity).then(async (stored) => {
      this.reading.delete(key);
      const [known, written] = [this.shared.get(key), this.changed.get(key)];
      // Another tab may have told of a newer one.
      if (stored && !known) {
        this.shared.set(key, stored);
        let change: DraftChange<unknown> = { now: stored.payload };
        if (written && stored.payload) {
          // Whoever has written that may not be there any more.
          const payload = joinDrafts(stored.payload, written.payload as WrittenDraft);
          this.changed.set(key, { ...written, payload, isRefused: written.isRefused || stored.isRefused });
          change = { before: written.payload, now: payload };
        }
        // Some have begun without it.
        this.heard.next({ key, ...change });
      }
      await this.write(key);
    });
    const patience = new Promise((resolve) => setTimeout(resolve, LONGEST_READ));
    const reading = { isRead, isOver: Promise.race([isRead, patience]) };
    this.reading.set(key, reading);
    return reading;
  }

  /** A page may have ended after it had stored a write, and before it forgot the draft: then only the write counts. */
  private async find(identity: DraftIdentity): Promise<DraftRecord | undefined> {
    const stored = await draftsTable.get(identity);
    const writes = stored?.payload === undefined ? [] : await pendingActionsTable.listPendingActions();
    return writes.some(({ clientActionId }) => clientActionId === stored?.id) ? undefined : stored;
  }

  private writeSoon(key: string): void {
    setTimeout(() => void this.write(key), WRITE_INTERVAL);
  }

  private async write(key: string): Promise<void> {
    const draft = this.changed.get(key);
    if (draft && !this.leaving.has(key) && !this.isUnread(key)) {
      this.changed.delete(key);
      // Whoever signs out, here or in another tab, leaves nothing behind on the device.
      if (currentActor.id) {
        await this.share(key, draft);
      }
    }
  }

  private async share(key: string, draft: DraftRecord): Promise<void> {
    this.tell(key, draft);
    await draftsTable.put(draft);
  }

  private tell(key: string, draft: DraftRecord): void {
    this.shared.set(key, draft);
    this.otherTabs?.postMessage(draft);
  }

  private hear(draft: DraftRecord): void {
    const key = flattenDraftIdentity(draft) ?? '';
    const before = this.shared.get(key)?.payload;
    this.shared.set(key, draft);
    this.heard.next({ key, before, now: draft.payload });
  }
}

const toRecord = ({ owner, ID }: DraftIdentity, payload?: unknown): DraftRecord => ({
  owner,
  ID,
  payload,
  id: generateUuid(),
});
