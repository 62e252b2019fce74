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
import { Unkept } from '../databases/unkept';
import { currentActor } from '../sign-in/current-actor';
import { isBegun, joinDrafts, nameOf, type WrittenDraft } from './written-draft';

/** In milliseconds: typing writes a draft twice a second at most. */
const WRITE_INTERVAL = 500;
/** In milliseconds: some browsers' databases hang. What is read later joins what was typed by then. */
const LONGEST_READ = 3000;

/** What another tab has made of a draft, or the late answer of the device. Nothing is left of one that was sent. */
export interface DraftChange<Payload> {
  /** As all tabs knew it. */
  before?: Payload;
  now?: Payload;
}

/** As other tabs hear of it. */
interface ToldDraft extends DraftRecord {
  /** In whose place it is. */
  formerId?: string;
}

/**
 * Keeps what somebody has typed and not sent yet, also over a reload. All tabs share it: when tab A changes or sends a text,
 * tab B, which shows it too, hears of that and follows.
 */
@Injectable({ providedIn: 'root' })
export class DraftsService {
  /** As all tabs know them, by their flat identities. */
  private readonly shared = new Map<string, DraftRecord>();
  /** Changed here a moment ago: neither told to the other tabs nor stored yet. */
  private readonly changed = new Map<string, DraftRecord>();
  /** Drafts that the device has yet to tell of. That may take until `isRead`; a field waits for it until `isOver`. */
  private readonly reading = new Map<string, { isRead: Promise<void>; isOver: Promise<unknown> }>();
  /**
   * Sent, but not stored as writes yet. The next text waits until then: stored in the draft's place, it would leave nothing of
   * the sent one if the page ended now.
   */
  private readonly leaving = new Map<string, Promise<unknown>>();
  /** The ids of those that this tab has changed last. */
  private readonly own = new Map<string, string | undefined>();
  private readonly unkept = new Unkept((key) => this.newest(key)?.payload !== undefined);
  private readonly heard = new Subject<DraftChange<unknown> & { key: string }>();
  private readonly otherTabs = new BroadcastChannel('kavo-drafts');

  constructor() {
    // The page may not come back from there.
    document.addEventListener('visibilitychange', () => {
      if (document.visibilityState === 'hidden') {
        [...this.changed.keys()].forEach((key) => void this.write(key));
      }
    });
    this.otherTabs.addEventListener('message', ({ data }: MessageEvent<ToldDraft>) => this.hear(data));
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
    const isRefused = this.newest(key)?.isRefused && isBegun((payload ?? {}) as WrittenDraft);
    this.change(key, { ...toRecord(identity, payload), isRefused });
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
    if (key && !this.newest(key)) {
      await (this.reading.get(key) ?? this.read(key, identity)).isOver;
    }
    return ((key && this.newest(key)?.payload) || fallback) as Payload | Fallback;
  }

  /**
   * For the message or task that is made of `payload`. When tabs A and B send the same text at the same moment, both name it
   * by the id of its draft, and the server makes one of it.
   */
  newId(identity: DraftIdentity | undefined, payload: unknown): string {
    const key = flattenDraftIdentity(identity) ?? '';
    const draft = this.newest(key);
    if (draft?.id && payload !== undefined && deepEqual(payload, draft.payload)) {
      return draft.id;
    }
    const id = generateUuid();
    if (draft) {
      this.change(key, { ...draft, id });
    }
    return id;
  }

  /** For a field that shows the draft. */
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

  /** Makes a refused text a draft again. `listLeft` names it until it is sent or emptied. */
  async giveBack(identity: DraftIdentity, payload: unknown): Promise<void> {
    const key = flattenDraftIdentity(identity);
    if (key) {
      this.changed.set(key, { ...toRecord(identity, payload), isRefused: true });
      await this.write(key);
    }
  }

  /** Ends when a reload would lose nothing of what was given back, however long the device takes. */
  async whenKept(): Promise<void> {
    await Promise.all([...this.reading.values()].map(({ isRead }) => isRead));
    await draftsTable.settle();
  }

  /**
   * The texts that somebody would miss: those that the server has refused, which stand in their fields again, and what is begun
   * in a dialog for something new. A few words in the field of a chat are not worth a question.
   */
  async listLeft(): Promise<string[]> {
    const stored = (await draftsTable.list()).map((draft) => [flattenDraftIdentity(draft), draft] as const);
    return [...new Map([...stored, ...this.shared, ...this.changed]).values()]
      .filter(({ owner, isRefused }) => isRefused || owner.startsWith('create-'))
      .map(({ payload }) => (payload ?? {}) as WrittenDraft)
      .filter(isBegun)
      .map(nameOf);
  }

  /**
   * The queue has taken a write: the draft with its id was sent. No tab shows that any more, but it stays on the device until
   * the write `isStored`. If the page ended between, the text would be nowhere.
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
    // Another text may have been sent from there meanwhile: then the device still holds this one, and the next text goes on waiting.
    if (this.leaving.get(key) === isStored) {
      this.leaving.delete(key);
      await this.write(key);
    }
    await this.forget(id);
  }

  /** Takes the draft with the id of a stored write from the device. */
  async forget(id: string): Promise<void> {
    const draft = await draftsTable.find((each) => each.id === id);
    const key = flattenDraftIdentity(draft) ?? '';
    const latest = this.shared.get(key);
    // By now the next text may stand in the field. It is stored in place of this one anyway.
    if (draft && (!latest?.payload || latest.id === id)) {
      // Told to the other tabs as well: one that was opened a moment ago may have found the draft, and shows it.
      await this.share(key, toRecord(draft), id);
    }
  }

  private newest(key: string): DraftRecord | undefined {
    return this.changed.get(key) ?? this.shared.get(key);
  }

  /**
   * The device has yet to tell what was written on an earlier visit. Somebody types and sends "Hello" before that: the
   * unseen text must neither be written over nor count as sent.
   */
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
        const now = written && stored.payload ? this.join(key, stored, written) : stored.payload;
        // The field did not wait for it.
        this.heard.next({ key, before: stored.payload && written?.payload, now });
      }
      await this.write(key);
    });
    const patience = new Promise((resolve) => setTimeout(resolve, LONGEST_READ));
    const reading = { isRead, isOver: Promise.race([isRead, patience]) };
    this.reading.set(key, reading);
    return reading;
  }

  /** An earlier page may have stored a write, and ended before it could take its draft away: then only the write counts. */
  private async find(identity: DraftIdentity): Promise<DraftRecord | undefined> {
    const stored = await draftsTable.get(identity);
    const writes = stored?.payload === undefined ? [] : await pendingActionsTable.listPendingActions();
    return writes.some(({ clientActionId }) => clientActionId === stored?.id) ? undefined : stored;
  }

  /** Here and not in the field, for that may have been left since. */
  private join(key: string, earlier: DraftRecord, later: DraftRecord): unknown {
    const payload = joinDrafts(earlier.payload as WrittenDraft, later.payload as WrittenDraft);
    this.changed.set(key, { ...later, payload, isRefused: later.isRefused || earlier.isRefused });
    return payload;
  }

  private change(key: string, draft: DraftRecord): void {
    if (!this.changed.has(key)) {
      setTimeout(() => void this.write(key), WRITE_INTERVAL);
    }
    this.changed.set(key, draft);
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

  private async share(key: string, draft: DraftRecord, formerId?: string): Promise<void> {
    this.tell(key, draft, formerId);
    this.unkept.note(key, await draftsTable.put(draft));
  }

  private tell(key: string, draft: DraftRecord, formerId = this.shared.get(key)?.id): void {
    this.shared.set(key, draft);
    this.own.set(key, draft.id);
    this.otherTabs.postMessage({ ...draft, formerId } satisfies ToldDraft);
  }

  private hear({ formerId, ...draft }: ToldDraft): void {
    const key = flattenDraftIdentity(draft) ?? '';
    const known = this.shared.get(key);
    const isOwn = known?.payload !== undefined && this.own.get(key) === known.id;
    // The other tab did not know of it, as when the server refuses a message here and a text is typed or sent there.
    const isUnheard = isOwn && formerId !== known.id;
    if (isUnheard && !draft.payload && formerId) {
      void this.share(key, known);
      return;
    }
    if (isUnheard && draft.payload && !draft.isRefused !== !known.isRefused) {
      // Both tabs see that: the one where something was typed puts it behind what has come back.
      if (draft.isRefused) {
        const written = this.changed.get(key) ?? known;
        this.shared.set(key, draft);
        const now = this.join(key, draft, { ...written, id: generateUuid() });
        this.heard.next({ key, before: written.payload, now });
        void this.write(key);
      }
      return;
    }
    this.shared.set(key, draft);
    this.heard.next({ key, before: known?.payload, now: draft.payload });
  }
}

const toRecord = ({ owner, ID }: DraftIdentity, payload?: unknown): DraftRecord => ({
  owner,
  ID,
  payload,
  id: generateUuid(),
});
