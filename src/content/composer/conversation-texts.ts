import { signal } from '@angular/core';
import { type DraftIdentity, flattenDraftIdentity } from '@kavo/core/databases/drafts-table';
import { type DraftsService } from '@kavo/core/drafts/drafts.service';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type FormattedBody } from '@kavo/model/rich-text/formatted-body';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { type default as Quill, type Op } from 'quill/core';
import { type Subscription } from 'rxjs';
import { finishWord } from '../mentions/finish-word';
import { textOf } from '../mentions/written-mentions';
import { type UploadListService } from '../uploads/upload-list.service';

/** What is kept of a conversation until it is sent, with the line break that ends every text of the editor. */
export interface ComposerDraft {
  text: string;
  /** Their uploads are done. */
  attachments?: readonly AttachmentFile[];
}

const EMPTY: ComposerDraft = { text: '\n' };

interface Conversation extends ComposerDraft {
  identity: DraftIdentity;
}

const nowhere = (): Conversation => ({ ...EMPTY, identity: { owner: '', ID: '' } });

/** Lets one field serve many conversations: each finds again what was being written in it. */
export class ConversationTexts {
  private shown = nowhere();
  private readonly listening = new AbortController();
  private readonly isOver = new Promise<void>((resolve) =>
    this.listening.signal.addEventListener('abort', () => resolve()),
  );
  private following?: Subscription;
  private readonly written = signal('');

  /** What can be read in the field, also while an input method is at work. */
  readonly text = this.written.asReadonly();

  constructor(
    private readonly editor: Quill,
    private readonly drafts: DraftsService,
    private readonly uploads: UploadListService,
    /** Adds where the server keeps a file of the conversation with this id: the next page has no other preview. */
    private readonly withPreview: (id: string, file: AttachmentFile) => AttachmentFile,
  ) {
    editor.on('text-change', this.keep);
    // The editor's own event waits until an input method has finished its word; on phones that is nearly always.
    editor.root.addEventListener('input', this.keep, { signal: this.listening.signal });
  }

  /** What was written before and is not known yet comes when the device tells of it. A prepared text takes its place. */
  show(identity: DraftIdentity, preparedText?: string | null): void {
    finishWord(this.editor);
    const draft = preparedText ? { text: `${preparedText}\n` } : this.drafts.latest<ComposerDraft>(identity);
    this.shown = { ...EMPTY, ...draft, identity };
    this.follow(identity);
    if (!preparedText) {
      // Before anything is kept: a file may have been added while the editor was still loading.
      void this.drafts.getDraft(identity);
    }
    this.uploads.restore(draft?.attachments ?? []);
    this.write([{ insert: this.shown.text }]);
  }

  /** For the message that stands in the field, with its files. */
  newId(): string {
    this.keep();
    return this.drafts.newId(this.shown.identity, toDraft(this.shown));
  }

  /** After the text was sent. */
  clear(): void {
    this.write([{ insert: EMPTY.text }]);
  }

  /**
   * Returns a text that could not be sent to its conversation, unless something else has been written there; answers
   * whether it did.
   */
  async giveBack(
    identity: DraftIdentity,
    ops: FormattedBody,
    attachments: readonly AttachmentFile[] = [],
  ): Promise<boolean> {
    // While this field waits for its draft, no other one gets the text: a field that is left must not go on waiting.
    await Promise.race([this.drafts.getDraft(identity), this.isOver]);
    if (this.listening.signal.aborted) {
      return false;
    }
    const files = attachments.map((file) => this.withPreview(identity.ID, file));
    const returned: ComposerDraft = { text: ops.map(textOf).join(''), attachments: files };
    const held = this.drafts.latest<ComposerDraft>(identity);
    // An earlier page may have taken it back, and ended before it could say so.
    const isBack = !!held && isSame(held, returned);
    if (held && !isBack) {
      return false;
    }
    if (!isBack && flattenDraftIdentity(identity) === flattenDraftIdentity(this.shown.identity)) {
      this.uploads.restore(files);
      this.shown.attachments = files;
      this.write(ops);
    }
    await this.drafts.giveBack(identity, toDraft(returned));
    return true;
  }

  dispose(): void {
    this.following?.unsubscribe();
    this.editor.off('text-change', this.keep);
    this.listening.abort();
    this.shown = nowhere();
  }

  /** Keeps what stands in the field now, and the files that are uploaded. */
  readonly keep = () => {
    this.read();
    const { identity, attachments } = this.shown;
    this.shown.attachments = this.uploads.listFinished(attachments, (file) =>
      this.withPreview(identity.ID, file),
    );
    this.drafts.saveDraft(identity, toDraft(this.shown));
  };

  private follow(identity: DraftIdentity): void {
    this.following?.unsubscribe();
    this.following = this.drafts
      .changes$<ComposerDraft>(identity)
      .subscribe(({ before = EMPTY, now = EMPTY }) => {
        this.uploads.followRestored(before.attachments, now.attachments);
        this.shown.attachments = now.attachments;
        if (before.text !== now.text) {
          this.replace(withoutEnd(before.text), withoutEnd(now.text));
        }
        this.keep();
      });
  }

  /**
   * Another tab makes "Gate 5" of "Gate 4", while somebody has typed "Gate 4 is open" here: that becomes "Gate 5 is open". Where
   * the field doesn't begin with the former text any more, both stay.
   */
  private replace(former: string, latest: string): void {
    finishWord(this.editor);
    const replaced = this.shown.text.startsWith(former) ? former.length : 0;
    const { index } = this.editor.getSelection() ?? this.editor.selection.savedRange;
    const change = [{ insert: latest }, { delete: replaced }].filter((op) => op.insert || op.delete);
    this.editor.updateContents(change);
    this.editor.history.clear();
    this.placeCaret(latest.length + Math.max(index - replaced, 0));
  }

  private write(ops: Op[]): void {
    this.editor.setContents(ops);
    this.editor.history.clear();
    this.placeCaret(this.editor.getLength() - 1);
  }

  /** Where somebody goes on writing, now or once the field has the focus. By itself the caret stays before a new text. */
  private placeCaret(index: number): void {
    if (this.editor.hasFocus()) {
      this.editor.setSelection(index, 'silent');
    } else {
      this.editor.selection.savedRange = { index, length: 0 };
    }
  }

  private read(): void {
    const lines = Array.from(this.editor.root.children, ({ textContent }) => textContent);
    const text = `${lines.join('\n')}\n`;
    this.written.set(text);
    this.shown.text = text;
  }
}

const withoutEnd = (text: string) => text.replace(/\n$/, '');

/** Nothing is kept of an empty field. */
function toDraft({ text, attachments = [] }: ComposerDraft): ComposerDraft | undefined {
  if (attachments.length > 0) {
    return { text, attachments };
  }
  return text.trim() ? { text } : undefined;
}

const isSame = (a: ComposerDraft, b: ComposerDraft) => deepEqual(wordsAndFiles(a), wordsAndFiles(b));

const wordsAndFiles = ({ text, attachments = [] }: ComposerDraft) => [
  text.trim(),
  ...attachments.map(({ id }) => id),
];
