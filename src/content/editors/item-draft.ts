import { DestroyRef, effect, inject, signal } from '@angular/core';
import { type DraftIdentity } from '@kavo/core/databases/drafts-table';
import { DraftsService } from '@kavo/core/drafts/drafts.service';
import { changesOf } from '@kavo/model/changes';
import { embedOf, type FormattedBody } from '@kavo/model/rich-text/formatted-body';

/** The part of a draft that the editor writes; each host adds its own fields. */
export interface ItemDraft {
  /** The title. */
  summary: string;
  /** The text alone. */
  body: string;
  formattedBody?: FormattedBody;
}

/**
 * Keeps what a create dialog holds, also after it was closed. To be made by the host as it is built:
 *   <kavo-create-item [initialDraft]="draft.initial()" (contentIsReady)="restore($event); draft.keep()" />
 */
export class ItemDraftKeeper<Draft extends ItemDraft> {
  /** What to begin with, once it has been read. */
  readonly initial = signal<Draft | undefined>(undefined);

  private readonly drafts = inject(DraftsService);
  private readonly isKept = signal(false);

  /** Without an identity nothing is read or kept. */
  constructor(
    private readonly identity: DraftIdentity | undefined,
    private readonly empty: Draft,
    private readonly current: () => Draft,
  ) {
    if (identity) {
      void this.drafts
        .getDraft<Partial<Draft>>(identity)
        .then((changes) => this.initial.set({ ...empty, ...changes }));
    } else {
      this.initial.set(empty);
    }
    effect(() => this.save());
    // What was typed a moment before.
    inject(DestroyRef).onDestroy(() => this.save());
  }

  /** From now on every change is saved. Before the editor holds the draft, that would wipe it. */
  keep(): void {
    this.isKept.set(true);
  }

  /** The item exists now. */
  clear(): Promise<void> {
    this.isKept.set(false);
    return this.identity ? this.drafts.clearDraft(this.identity) : Promise.resolve();
  }

  /** Uploads end with their dialog, so the text is kept without its pictures. */
  private save(): void {
    if (this.identity && this.isKept()) {
      const draft = this.current();
      const formattedBody = draft.formattedBody?.filter((op) => !embedOf(op)?.image);
      this.drafts.saveDraft(this.identity, changesOf(this.empty, { ...draft, formattedBody }));
    }
  }
}
