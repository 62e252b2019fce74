import { ChangeDetectionStrategy, Component, computed, input, output, signal } from '@angular/core';
import { AiTextSummarizerService } from './ai-text-summarizer.service';
import { type RestoreData } from '../camera/content-action';
import { type Attachment, type AttachmentFile, splitAttachments } from '@kavo/model/attachments/attachment';
import { type ItemContent, ItemEditor } from './item-editor';
import { itemEditorParts } from './item-editor-parts';

/** What is changed: a post, a task or an event. */
interface EditedItem extends ItemContent {
  id: string;
}

/** Changes what has been written before. */
@Component({
  selector: 'kavo-edit-item',
  imports: [itemEditorParts],
  templateUrl: './item-editor.component.html',
  styleUrl: './item-editor.component.scss',
  providers: [AiTextSummarizerService],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EditItemComponent extends ItemEditor {
  /** Follows the record, with what has been written here (`editedRecord`). */
  readonly item = input.required<EditedItem>();
  readonly setAttachments = input.required<readonly Attachment[]>();
  /** Whether nobody can have voted in the survey yet. */
  readonly surveyEditAvailable = input(true);

  /** With all files of the item; those that are to go are marked as deleted. */
  readonly submitCreate = output<{ attachments: AttachmentFile[] }>();

  protected readonly content = this.item;
  /** By the ids of their files, so that they outlive a change of the item. */
  private readonly removed = signal<readonly string[]>([]);
  private readonly attachments = computed(() =>
    this.setAttachments().map((attachment) =>
      [...this.removed(), ...this.deletedPictures()].includes(attachment.file.id)
        ? { ...attachment, file: { ...attachment.file, deleted: true } }
        : attachment,
    ),
  );
  private readonly existing = computed(() =>
    splitAttachments(this.attachments().filter(({ file }) => !file.deleted && !this.isUpload(file.id))),
  );
  protected readonly existingDocuments = computed(() => [
    ...this.existing().pdfs,
    ...this.existing().documents,
  ]);
  protected readonly existingMedia = computed(() => this.existing().media);

  /** Whether files were taken out or added here. */
  readonly hasOtherFiles = computed(
    () => [...this.removed(), ...this.uploadMedia(), ...this.uploadDocuments()].length > 0,
  );

  private readonly isSurveyNew = signal(false);
  protected readonly isSurveyFixed = computed(() => !this.surveyEditAvailable() && !this.isSurveyNew());
  protected readonly needsChoices = true;

  /** A new file is in the item already when only the answer to the request got lost. */
  private isUpload(fileId: string): boolean {
    return [...this.uploadMedia(), ...this.uploadDocuments()].some(
      (upload) => upload.status === 'Done' && upload.data.fileId === fileId,
    );
  }

  protected submit(): void {
    this.submitCreate.emit({ attachments: this.attachments().map(({ file }) => file) });
  }

  protected override createSurvey(): void {
    this.isSurveyNew.set(true);
    super.createSurvey();
  }

  protected override removeExisting(attachment: Attachment): void {
    super.removeExisting(attachment);
    this.removed.update((ids) => [...ids, attachment.file.id]);
  }

  protected override restoreData(): RestoreData | undefined {
    const data = super.restoreData();
    return data && { ...data, contentId: this.item().id };
  }
}
