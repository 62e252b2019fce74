import { computed, inject, type Signal, type WritableSignal } from '@angular/core';
import { type Attachment, type AttachmentFile } from '@kavo/model/attachments/attachment';
import { withPreview } from '@kavo/model/attachments/attachment.mapper';
import { keepChanges } from '@kavo/model/changes';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { editedRecord } from '@kavo/ui/inputs/edited-record';
import { UploadListService } from '../uploads/upload-list.service';

/**
 * What an edit dialog holds of its item. To be made by the host as it is built:
 *   <kavo-edit-item [setAttachments]="changes.attachments()" (submitCreate)="save(changes.finish($event.attachments))" />
 */
export class ItemChanges<Content extends { attachments: readonly AttachmentFile[] }> {
  private readonly uploads = inject(UploadListService);
  /** The files that the item has, as far as they are to stay. */
  readonly attachments: Signal<Attachment[]>;

  /** `before` gives the fields of the item that can be changed. What nobody changes here follows it. */
  constructor(
    item: () => { attachments: readonly Attachment[] },
    private readonly before: () => Content,
    readonly content: WritableSignal<Content> = editedRecord(before),
  ) {
    this.attachments = computed(() =>
      item().attachments.filter(({ file }) => isAmong(this.content().attachments, file)),
    );
  }

  write(fields: Partial<Content>): void {
    this.content.update((content) => ({ ...content, ...fields }));
  }

  /** Of new files and those taken out the editor knows. */
  hasAny(): boolean {
    return !deepEqual(this.content(), this.before());
  }

  /**
   * Takes back what could not be saved. What has been written here meanwhile lies over it. `toStored` tells where the server
   * keeps the files of the item.
   */
  restore(refused: Content, toStored: (file: AttachmentFile) => Attachment): void {
    const added = refused.attachments.filter((file) => !isAmong(this.before().attachments, file));
    this.uploads.restore(added.map((file) => withPreview(toStored(file))));
    this.content.set(keepChanges(refused, this.before(), this.content()));
  }

  /** What is to be saved. `files` are all of the item; new ones stand behind all that there ever were. */
  finish(files: readonly AttachmentFile[]): Content {
    const uploads = this.uploads.getAttachmentResult(
      Math.max(-1, ...files.map(({ orderNumber }) => orderNumber)),
    );
    const attachments = [
      ...files.filter(({ deleted }) => !deleted),
      ...(uploads.ok ? uploads.attachments : []),
    ];
    return { ...this.content(), attachments };
  }
}

const isAmong = (files: readonly AttachmentFile[], { id }: AttachmentFile) =>
  files.some((file) => file.id === id);
