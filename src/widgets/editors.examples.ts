/*
 * Opens the editors for a new and for an existing item as modal dialogs, whose submit does no more
 * than close them. EditorsExamples passes the component classes to DialogService. CreateExample
 * gathers title and body in signals while they are typed and lets a draft keeper read them;
 * EditExample starts from a fixed item with fixed attachments. Both close through the injected
 * DialogReference, on submitting as well as on leaving.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { CreateItemComponent } from '@kavo/content/editors/create-item.component';
import { EditItemComponent } from '@kavo/content/editors/edit-item.component';
import { ItemDraftKeeper } from '@kavo/content/editors/item-draft';
import { UploadListService } from '@kavo/content/uploads/upload-list.service';
import { toAttachment } from '@kavo/model/attachments/attachment.mapper';
import { insertOp } from '@kavo/model/rich-text/formatted-body';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { ExampleComponent } from './example.component';

/**
 * Goes into the path of both attachments and also forms the start of their own ids.
 */
const id = '6d71f8e0-a457-4865-8335-4ed46f463a6a';
/**
 * Each row becomes one attachment, with its index as orderNumber. The first keeps the bare id,
 * since 0 || '' is '', and the second gets the id with a 1 at its end, so the two differ. The
 * empty defaults would fill in for a row that is too short; neither row needs them.
 */
const attachments = [
  ['warehouse.jpg', 'image/jpeg'],
  ['The way there, and back.pdf', 'application/pdf'],
].map(([name = '', mimeType = ''], orderNumber) =>
  toAttachment(`general/${id}`, {
    ...{ id: `${id}${orderNumber || ''}`, name, mimeType, orderNumber },
    ...{ streamableVideo: false, width: 840, height: 560 },
  }),
);

/** The least that a dialog around an editor does. */
@Component({
  selector: 'kavo-create-example',
  imports: [CreateItemComponent],
  providers: [DragAndDropService, UploadListService],
  template: `
    <kavo-create-item
      titleTranslationKey="TASK.new"
      submitButtonTranslationKey="TASK.create"
      matIcon="close"
      [titleMaxLength]="150"
      [initialDraft]="draft.initial()"
      (titleInputChanged)="title.set($event)"
      (bodyInputContentChanged)="body.set($event.text)"
      (contentIsReady)="draft.keep()"
      (submitCreate)="dialog.close()"
      (closeModal)="dialog.close()"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class CreateExample {
  protected readonly dialog = inject(DialogReference);
  protected readonly title = signal('');
  protected readonly body = signal('');
  /**
   * The last argument is a function, so it reads both signals at the time of the call and not when
   * the dialog opens. The template takes the first content of the editor from initial() and calls
   * keep() when the editor reports contentIsReady.
   */
  protected readonly draft = new ItemDraftKeeper(
    { owner: 'create-example', ID: 'task' },
    { summary: '', body: '' },
    () => ({ summary: this.title(), body: this.body() }),
  );
}

/**
 * Providers on the component give each opened editor its own instances of both services, so two
 * dialogs don't share them. CreateExample does the same.
 */
@Component({
  selector: 'kavo-edit-example',
  imports: [EditItemComponent],
  providers: [DragAndDropService, UploadListService],
  template: `
    <kavo-edit-item
      titleTranslationKey="CALENDAR.EVENT.edit"
      submitButtonTranslationKey="CALENDAR.EVENT.save"
      matIcon="close"
      [titleMaxLength]="100"
      [mediaInBodyEnabled]="false"
      [item]="item"
      [setAttachments]="attachments"
      (submitCreate)="dialog.close()"
      (closeModal)="dialog.close()"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class EditExample {
  protected readonly dialog = inject(DialogReference);
  /**
   * Made once with the module, so each opening of the dialog gets the same objects, and a change
   * made to them in place would still be there the next time.
   */
  protected readonly attachments = attachments;
  /**
   * The body is a list of pieces: the bold words first, then the plain rest, which brings its own
   * leading space and ends the line.
   */
  protected readonly item = {
    id: 'example',
    title: 'Summer party',
    formattedBody: [insertOp('Cakes, charcoal', { bold: true }), insertOp(' and who carries the tables.\n')],
  };
}

@Component({
  selector: 'kavo-editors-examples',
  imports: [ExampleComponent],
  template: `
    <kavo-example name="Editors">
      <button type="button" class="btn text" (click)="dialogs.modal(create)">New item</button>
      <button type="button" class="btn text" (click)="dialogs.modal(edit)">Existing item</button>
    </kavo-example>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EditorsExamples {
  protected readonly dialogs = inject(DialogService);
  protected readonly create = CreateExample;
  protected readonly edit = EditExample;
}
