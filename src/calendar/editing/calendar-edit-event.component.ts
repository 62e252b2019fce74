import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EditItemComponent } from '@kavo/content/editors/edit-item.component';
import { UploadListService } from '@kavo/content/uploads/upload-list.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type CalendarEvent } from '@kavo/model/calendar/calendar-event';
import { eventTitleText } from '@kavo/model/calendar/event-title';
import { keepChanges } from '@kavo/model/changes';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { CalendarFacade } from '@kavo/store/calendar/calendar.facade';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { editedRecord } from '@kavo/ui/inputs/edited-record';
import { filter, firstValueFrom } from 'rxjs';
import { CalendarTimeRangeComponent } from './calendar-time-range.component';
import { changeTitle } from './change-title';
import { contentOfEvent, type EventContent, toEventChanges, toEventContent } from './event-content';
import { endsAfterStart } from './time-range';

export interface EditEventDialogData {
  event: CalendarEvent;
}

/** Changes an appointment. */
@Component({
  selector: 'kavo-calendar-edit-event',
  imports: [CalendarTimeRangeComponent, EditItemComponent],
  providers: [DragAndDropService, UploadListService],
  template: `
    <kavo-edit-item
      matIcon="close"
      titleTranslationKey="CALENDAR.EVENT.edit"
      submitButtonTranslationKey="CALENDAR.EVENT.save"
      [titleMaxLength]="100"
      [disableSubmit]="!isValid()"
      [item]="item()"
      [setAttachments]="attachments()"
      (titleInputChanged)="write({ title: $event })"
      (bodyInputContentChanged)="write({ body: $event })"
      (submitCreate)="updateEvent($event.attachments)"
      (closeModal)="leave()"
    >
      <kavo-calendar-time-range
        content-area
        [data]="content().timeRange"
        (timeRangeChanged)="write({ timeRange: $event })"
      />
    </kavo-edit-item>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarEditEventComponent {
  private readonly data = inject<EditEventDialogData>(DIALOG_DATA);
  private readonly calendar = inject(CalendarFacade);
  private readonly snackbars = inject(SnackbarService);
  private readonly uploads = inject(UploadListService);
  private readonly dialog = inject(DialogReference);

  private readonly editor = viewChild.required(EditItemComponent);

  private readonly newest = toSignal(
    this.calendar.getCalendarEventById$(this.data.event.id).pipe(filter((event) => event !== undefined)),
    { initialValue: this.data.event },
  );
  private readonly before = computed(() => contentOfEvent(this.newest()));
  protected readonly content = editedRecord(this.before);
  protected readonly item = computed(() => {
    const { title, body } = this.content();
    return { id: this.data.event.id, title, body: body.text, formattedBody: body.ops };
  });
  protected readonly attachments = computed(() =>
    this.newest().attachments.filter(({ file }) => isAmong(this.content().attachments, file)),
  );
  protected readonly isValid = computed(() => endsAfterStart(this.content().timeRange));

  protected readonly leave = askBeforeLeaving(() => this.isChanged(), {
    titleText: 'PROFILE.ignoreEdit.title',
    contentText: 'PROFILE.ignoreEdit.text_v2',
    confirmButtonText: 'PROFILE.ignoreEdit.confirm',
  });

  constructor() {
    const closed = firstValueFrom(this.dialog.afterClosed());
    void this.calendar.giveBackEdit(this.data.event.id, (changes) => {
      this.restore(toEventContent(changes));
      return closed;
    });
  }

  protected write(fields: Partial<EventContent>): void {
    this.content.update((content) => ({ ...content, ...fields }));
  }

  protected updateEvent(files: readonly AttachmentFile[]): void {
    if (!eventTitleText(changeTitle('', this.content().title)).trim()) {
      this.snackbars.dispatchError('kavoWeb.calendar.invalidTitle', { withTranslation: true });
      return;
    }
    // New files stand behind all that there ever were.
    const uploads = this.uploads.getAttachmentResult(
      Math.max(0, ...files.map(({ orderNumber }) => orderNumber)),
    );
    const attachments = [
      ...files.filter(({ deleted }) => !deleted),
      ...(uploads.ok ? uploads.attachments : []),
    ];
    const { id, authorId, title } = this.newest();
    const changes = toEventChanges({ ...this.content(), attachments }, title);
    this.calendar.updateCalendarEvent(authorId, id, changes);
    this.dialog.close();
  }

  private isChanged(): boolean {
    return !deepEqual(this.content(), this.before()) || this.editor().hasOtherFiles();
  }

  /** What has been written here meanwhile lies over it. */
  private restore(refused: EventContent): void {
    this.uploads.restore(refused.attachments.filter((file) => !isAmong(this.before().attachments, file)));
    this.content.set(keepChanges(refused, this.before(), this.content()));
  }
}

const isAmong = (files: readonly AttachmentFile[], { id }: AttachmentFile) =>
  files.some((file) => file.id === id);
