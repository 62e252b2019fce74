/*
 * Supplies the shared item editor with what a new item needs: content from an optional draft, and
 * no existing files. The draft flows into the editor through `content`, and once the editor is
 * filled the host is told, a single time, that it can go on with the same draft.
 */
import { ChangeDetectionStrategy, Component, computed, effect, input, output, signal } from '@angular/core';
import { AiTextSummarizerService } from './ai-text-summarizer.service';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { type ItemDraft } from './item-draft';
import { ItemEditor } from './item-editor';
import { itemEditorParts } from './item-editor-parts';

/** Writes a new post, task or event. */
@Component({
  selector: 'kavo-create-item',
  imports: [itemEditorParts],
  templateUrl: './item-editor.component.html',
  styleUrl: './item-editor.component.scss',
  providers: [AiTextSummarizerService],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CreateItemComponent<Draft extends ItemDraft> extends ItemEditor {
  /** What to begin with, once it has been read. */
  readonly initialDraft = input<Draft>();

  /** The draft stands in the title and the text; its other fields are the dialog's. */
  readonly contentIsReady = output<Draft>();
  readonly submitCreate = output();

  /**
   * Stays undefined until a draft arrives. The editor expects a title, which the draft keeps as
   * its summary.
   */
  protected readonly content = computed(() => {
    const draft = this.initialDraft();
    return draft && { ...draft, title: draft.summary };
  });
  protected readonly existingDocuments = signal<readonly Attachment[]>([]);
  protected readonly existingMedia = signal<readonly Attachment[]>([]);
  protected readonly isSurveyFixed = signal(false);
  protected readonly needsChoices = false;

  constructor() {
    super();
    // The effect first runs after the constructor has finished, so `told` is already assigned when
    // the callback uses it.
    const told = effect(() => {
      const draft = this.initialDraft();
      if (draft && this.isFilled()) {
        // Ends the effect before emitting, so a later draft or another change of the filled state
        // isn't announced again.
        told.destroy();
        this.contentIsReady.emit(draft);
      }
    });
  }

  protected submit(): void {
    this.submitCreate.emit();
  }
}
