import { computed, DestroyRef, effect, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { type NewItemIdentity } from '@kavo/core/databases/drafts-table';
import { type DraftChange, DraftsService } from '@kavo/core/drafts/drafts.service';
import { isBegun } from '@kavo/core/drafts/written-draft';
import { type Attachment, type AttachmentFile } from '@kavo/model/attachments/attachment';
import { withPreview } from '@kavo/model/attachments/attachment.mapper';
import { applyEdit, changesOf } from '@kavo/model/changes';
import { type FormattedBody, withoutPictures } from '@kavo/model/rich-text/formatted-body';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { of } from 'rxjs';
import { UploadListService } from '../uploads/upload-list.service';

/** The part of a draft that the editor writes; each host adds its own fields. */
export interface ItemDraft {
  /** The title. */
  summary: string;
  /** The text alone. */
  body: string;
  formattedBody?: FormattedBody;
  /** Their uploads are done. */
  attachments?: readonly AttachmentFile[];
}

/** The text and its formats come and go together. */
const TOGETHER: (keyof ItemDraft)[][] = [['body', 'formattedBody']];

/**
 * Keeps what a create dialog holds, also after it was closed, and follows what other tabs make of it. To be made by the
 * host as it is built:
 *   <kavo-create-item [initialDraft]="draft.initial()" (contentIsReady)="draft.keep()" />
 * The text's editor may take long to load, so the host's own fields follow `initial()`.
 */
export class ItemDraftKeeper<Draft extends ItemDraft> {
  /** What to begin with, once it has been read. */
  readonly initial = signal<Draft | undefined>(undefined);
  /** Whether files would be lost with the editor: those still on their way and, without `toStored`, all new ones. */
  readonly lacksFiles = computed(() => {
    const kept = this.isKept() ? this.listFiles() : [];
    return this.isUploading() || this.files().length > (kept?.length ?? 0);
  });

  private readonly drafts = inject(DraftsService);
  private readonly uploads = inject(UploadListService, { optional: true });
  private readonly files = toSignal(this.uploads?.finished$ ?? of([]), { initialValue: [] });
  private readonly isUploading = toSignal(this.uploads?.uploadInProgress$ ?? of(false));
  private readonly isKept = signal(false);
  private isCleared = false;
  private id?: string;
  /** The list of uploads ends before the last change is saved. */
  private attachments?: readonly AttachmentFile[];

  /**
   * Without an identity nothing is read or kept. `toStored` tells where the server keeps new files; without it only those
   * are kept that were refused before.
   */
  constructor(
    private readonly identity: NewItemIdentity | undefined,
    private readonly empty: Draft,
    private readonly current: () => Draft,
    private readonly toStored?: (file: AttachmentFile) => Attachment,
  ) {
    if (identity) {
      void this.drafts
        .getDraft<Partial<Draft>>(identity)
        .then((changes) => this.initial.set({ ...empty, ...changes }));
      this.drafts
        .changes$<Partial<Draft>>(identity)
        .pipe(takeUntilDestroyed())
        .subscribe((change) => this.follow(change));
    } else {
      this.initial.set(empty);
    }
    effect(() => {
      if (this.isKept()) {
        this.attachments = this.listFiles();
        this.save(this.current());
      }
    });
    // What was typed a moment before.
    inject(DestroyRef).onDestroy(() => this.saveLast());
  }

  /** From now on every change is saved. Before the editor holds the draft, that would wipe it. */
  keep(): void {
    this.uploads?.restore(this.initial()?.attachments ?? []);
    this.isKept.set(true);
  }

  /** For the new item: the server takes it once, however often and from whichever tab it is sent. */
  itemId(): string {
    this.id ??= this.drafts.newId(this.identity, this.toKept(this.current()));
    return this.id;
  }

  /** The item exists now, or the queue of pending writes has it. */
  async clear(): Promise<void> {
    this.isKept.set(false);
    this.isCleared = true;
    if (this.identity) {
      await this.drafts.clearDraft(this.identity);
    }
  }

  private saveLast(): void {
    // What was written before the device has told of a draft joins that.
    const initial = this.initial() ?? (isBegun(this.current()) ? this.empty : undefined);
    if (initial && !this.isCleared) {
      if (!this.isKept()) {
        this.attachments = initial.attachments;
      }
      this.save(this.held(initial));
    }
  }

  /** Everything but the text may have been written before its editor was there. */
  private held({ summary, body, formattedBody }: Draft): Draft {
    const current = this.current();
    return this.isKept() ? current : { ...current, summary: current.summary || summary, body, formattedBody };
  }

  /** Another tab has changed the draft. Fields that were changed here meanwhile stay as they are. */
  private follow({ before, now }: DraftChange<Partial<Draft>>): void {
    const initial = this.initial();
    if (initial && !this.isCleared) {
      // The other tab may have sent the draft: what is written here from now on is another item.
      this.id = undefined;
      const held = this.held(initial);
      // The dialog's own fields count their changes from what it began with.
      this.initial.set(held);
      this.current();
      // No draft has pictures in its text. When the other tab changes the text, those here leave it and stay among the files.
      const isRewritten = !deepEqual(now?.formattedBody, before?.formattedBody);
      const formattedBody = isRewritten ? withoutPictures(held.formattedBody) : held.formattedBody;
      const edit = { before: { ...this.empty, ...before }, changes: { ...held, formattedBody } };
      const followed = applyEdit({ ...this.empty, ...now }, edit, TOGETHER);
      // Files that were added here are not in it yet: `listFiles` finds them among the uploads.
      this.initial.set({ ...followed, attachments: now?.attachments });
      if (this.isKept()) {
        this.uploads?.followRestored(before?.attachments, now?.attachments);
      }
    }
  }

  private save(draft: Draft): void {
    if (this.identity) {
      this.drafts.saveDraft(this.identity, this.toKept(draft));
    }
  }

  /** The pictures of the text may be kept among the files. */
  private toKept(draft: Draft): Partial<Draft> | undefined {
    const formattedBody = withoutPictures(draft.formattedBody);
    const { attachments } = this;
    const changes = changesOf(this.empty, { ...draft, formattedBody, attachments });
    return Object.keys(changes).length > 0 ? changes : undefined;
  }

  /** In the order that all tabs know: otherwise each would put its own in place of the other's for ever. */
  private listFiles(): readonly AttachmentFile[] | undefined {
    const { toStored } = this;
    const [files, known] = [this.files(), this.initial()?.attachments ?? []];
    const added = toStored
      ? files.filter((file) => !isIn(known, file)).map((file) => withPreview(toStored(file)))
      : [];
    const all = [...known.filter((file) => isIn(files, file)), ...added];
    return all.length > 0 ? all : undefined;
  }
}

const isIn = (files: readonly AttachmentFile[], { id }: AttachmentFile) =>
  files.some((file) => file.id === id);
