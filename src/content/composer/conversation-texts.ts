import { signal } from '@angular/core';
import { type DraftIdentity, flattenDraftIdentity } from '@kavo/core/databases/drafts-table';
import { type DraftsService } from '@kavo/core/drafts/drafts.service';
import { type default as Quill, type Op } from 'quill/core';
import { type Mention } from '@kavo/model/mentions/mention';
import { finishWord } from '../mentions/finish-word';
import { findMentionTokens } from '../mentions/mention-tokens';

/** What is kept of a conversation until it is sent, with the line break that ends every text of the editor. */
export interface ComposerDraft {
  text: string;
}

const EMPTY: ComposerDraft = { text: '\n' };

/** Its text is what has been typed since it was opened. */
interface Conversation extends ComposerDraft {
  identity: DraftIdentity;
  /** What was typed on an earlier visit has yet to come. */
  isAwaited: boolean;
  /** Resolves when it has come. */
  isFound?: Promise<void>;
}

const nowhere = (): Conversation => ({ ...EMPTY, identity: { owner: '', ID: '' }, isAwaited: false });

/** What another tab has to know of a text, with the place of its draft. */
interface TextElsewhere {
  key: string | null;
  text: string;
  /** Nobody goes on writing it in the tab that tells of it. */
  hasBeen: 'sent' | 'left';
}

/** How many sent texts can still be given back. */
const REMEMBERED = 20;

/** Lets one field serve many conversations: each finds again what was being written in it. */
export class ConversationTexts {
  private shown = nowhere();
  private readonly awaited = new Map<string | null, Conversation>();
  private readonly sent = new Map<string, { ops: Op[]; plainText: string }>();
  private readonly listening = new AbortController();
  /** Older browsers have none. */
  private readonly otherTabs = 'BroadcastChannel' in window ? new BroadcastChannel('kavo-texts') : undefined;
  private readonly written = signal('');

  /** What can be read in the field, also while an input method is at work. */
  readonly text = this.written.asReadonly();

  constructor(
    private readonly editor: Quill,
    private readonly drafts: DraftsService,
  ) {
    editor.on('text-change', this.keep);
    // The editor's own event waits until an input method has finished its word; on phones that is nearly always.
    editor.root.addEventListener('input', this.keep, { signal: this.listening.signal });
    this.otherTabs?.addEventListener(
      'message',
      ({ data }: MessageEvent<TextElsewhere>) => void this.hear(data),
    );
    addEventListener('pagehide', () => this.leave(), { signal: this.listening.signal });
  }

  /** Empties the field at once; what was written before comes when it is found. A prepared text takes its place. */
  show(identity: DraftIdentity, preparedText?: string | null): void {
    finishWord(this.editor);
    this.leave();
    const key = flattenDraftIdentity(identity);
    const awaited = this.awaited.get(key);
    if (preparedText) {
      this.awaited.delete(key);
      this.shown = { ...EMPTY, identity, isAwaited: false };
      this.write([{ insert: `${preparedText}\n` }]);
    } else if (awaited) {
      this.shown = awaited;
      this.write([{ insert: awaited.text }]);
    } else {
      this.shown = { ...EMPTY, identity, isAwaited: true };
      this.awaited.set(key, this.shown);
      this.write([{ insert: EMPTY.text }]);
      this.shown.isFound = this.findDraft(key, this.shown);
    }
  }

  /** After a text was sent: empties the field, and remembers what stood there in case it comes back. */
  clear(sentText: string): void {
    const { identity, text } = this.shown;
    const key = nameSent(identity, sentText);
    this.sent.delete(key);
    this.sent.set(key, { ops: this.editor.getContents().ops, plainText: text });
    this.tell(identity, text, 'sent');
    const [oldest = ''] = this.sent.keys();
    if (this.sent.size > REMEMBERED) {
      this.sent.delete(oldest);
    }
    this.write([{ insert: EMPTY.text }]);
    if (!this.shown.isAwaited) {
      // At once: whoever leaves the page now, or opens another one, would find it there again.
      void this.drafts.clearDraft(identity);
    }
  }

  /**
   * Returns a text that could not be sent to its conversation, unless something else has been written there; answers
   * whether it did. One that was sent on an earlier visit comes back with the names of its mentions as plain text.
   */
  async giveBack(
    identity: DraftIdentity,
    sentText: string,
    mentions: readonly Mention[] = [],
  ): Promise<boolean> {
    const key = flattenDraftIdentity(identity);
    const isShown = () => key === flattenDraftIdentity(this.shown.identity);
    const awaited = this.awaited.get(key);
    if (awaited) {
      await awaited.isFound;
      return this.giveBack(identity, sentText, mentions);
    }
    const plainText = `${withNames(sentText, mentions)}\n`;
    const sent = this.sent.get(nameSent(identity, sentText)) ?? { ops: [{ insert: plainText }], plainText };
    if (isShown()) {
      const isFree = !this.text().trim();
      if (isFree) {
        this.write(sent.ops);
      }
      return isFree;
    }
    const draft = await this.drafts.getDraft<ComposerDraft>(identity);
    if (isShown()) {
      return this.giveBack(identity, sentText, mentions);
    }
    const isFree = !draft?.text.trim();
    if (isFree) {
      this.drafts.saveDraft(identity, { text: sent.plainText });
      this.tell(identity, sent.plainText, 'left');
    }
    return isFree;
  }

  dispose(): void {
    this.leave();
    this.editor.off('text-change', this.keep);
    this.listening.abort();
    this.otherTabs?.close();
    // A draft that is still to come joins what was typed, without the field.
    this.shown = nowhere();
  }

  private tell(identity: DraftIdentity, text: string, hasBeen: TextElsewhere['hasBeen']): void {
    const key = flattenDraftIdentity(identity);
    this.otherTabs?.postMessage({ key, text, hasBeen } satisfies TextElsewhere);
  }

  private leave(): void {
    const { identity, text } = this.shown;
    if (text.trim()) {
      this.tell(identity, text, 'left');
    }
  }

  /**
   * All tabs share one draft. What another one has sent, perhaps with more behind it, is not to be sent again. What it has
   * left is written on here, or the next text would take its place.
   */
  private async hear({ key, text, hasBeen }: TextElsewhere): Promise<void> {
    await this.shown.isFound;
    if (key !== flattenDraftIdentity(this.shown.identity)) {
      return;
    }
    const own = this.text().trimEnd();
    if (hasBeen === 'left') {
      if (!own.startsWith(text.trimEnd())) {
        await this.putBefore(this.shown, text);
      }
    } else if (own && text.startsWith(own)) {
      // The other tab keeps the draft, which may be a new one by now.
      this.editor.setContents([{ insert: EMPTY.text }], 'silent');
      this.editor.history.clear();
      this.read();
    }
  }

  private async findDraft(key: string | null, conversation: Conversation): Promise<void> {
    const draft = await this.drafts.getDraft<ComposerDraft>(conversation.identity);
    await this.endOfWord(conversation);
    if (this.awaited.get(key) === conversation) {
      this.awaited.delete(key);
      conversation.isAwaited = false;
      await this.putBefore(conversation, draft?.text ?? '');
    }
  }

  /** An input method may be at work in the field. */
  private async endOfWord(conversation: Conversation): Promise<void> {
    while (conversation === this.shown && this.editor.composition.isComposing) {
      await new Promise((resolve) => this.editor.once('composition-end', resolve));
    }
  }

  private async putBefore(conversation: Conversation, text: string): Promise<void> {
    await this.endOfWord(conversation);
    const earlierText = text.replace(/\n$/, '');
    if (earlierText && conversation === this.shown) {
      const { index } = this.editor.getSelection() ?? this.editor.selection.savedRange;
      this.editor.updateContents([{ insert: earlierText }], 'user');
      this.editor.history.clear();
      this.placeCaret(earlierText.length + index);
    } else if (conversation.text.trim()) {
      this.drafts.saveDraft(conversation.identity, { text: earlierText + conversation.text });
    }
  }

  private write(ops: Op[]): void {
    this.editor.setContents(ops);
    this.editor.history.clear();
    this.placeCaret(this.editor.getLength() - 1);
  }

  /** One goes on writing there, now or when the field gets the focus. The editor itself stays before what is put in. */
  private placeCaret(index: number): void {
    if (this.editor.hasFocus()) {
      this.editor.setSelection(index, 'silent');
    } else {
      this.editor.selection.savedRange = { index, length: 0 };
    }
  }

  private readonly keep = () => {
    const text = this.read();
    if (!this.shown.isAwaited) {
      this.drafts.saveDraft(this.shown.identity, { text });
    }
  };

  private read(): string {
    const lines = Array.from(this.editor.root.children, ({ textContent }) => textContent);
    const text = `${lines.join('\n')}\n`;
    this.written.set(text);
    this.shown.text = text;
    return text;
  }
}

/** The same words may have been sent to several conversations. */
const nameSent = (identity: DraftIdentity, text: string) => `${flattenDraftIdentity(identity)} ${text}`;

function withNames(text: string, mentions: readonly Mention[]): string {
  return findMentionTokens(text, mentions).reduceRight(
    (readable, { mention, start, end }) => readable.slice(0, start) + mention.name + readable.slice(end),
    text,
  );
}
