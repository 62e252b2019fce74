import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { EditItemComponent } from '@kavo/content/editors/edit-item.component';
import { ItemChanges } from '@kavo/content/editors/item-changes';
import { UploadListService } from '@kavo/content/uploads/upload-list.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type CalendarEvent } from '@kavo/model/calendar/calendar-event';
import { toEventAttachment } from '@kavo/model/calendar/event-files';
import { eventTitleText } from '@kavo/model/calendar/event-title';
import { CalendarFacade } from '@kavo/store/calendar/calendar.facade';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { filter, firstValueFrom } from 'rxjs';
import { CalendarTimeRangeComponent } from './calendar-time-range.component';
import { changeTitle } from './change-title';
import { contentOfEvent, toEventChanges, toEventContent } from './event-content';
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
      [mediaInBodyEnabled]="false"
      [disableSubmit]="!isValid()"
      [item]="item()"
      [setAttachments]="changes.attachments()"
      (titleInputChanged)="changes.write({ title: $event })"
      (bodyInputContentChanged)="changes.write({ body: $event })"
      (submitCreate)="updateEvent($event.attachments)"
      (closeModal)="leave()"
    >
      <kavo-calendar-time-range
        content-area
        [data]="changes.content().timeRange"
        (timeRangeChanged)="changes.write({ timeRange: $event })"
      />
    </kavo-edit-item>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarEditEventComponent {
  private readonly data = inject<EditEventDialogData>(DIALOG_DATA);
  private readonly calendar = inject(CalendarFacade);
  private readonly snackbars = inject(SnackbarService);
  private readonly dialog = inject(DialogReference);

  private readonly editor = viewChild.required(EditItemComponent);

  private readonly held$ = this.calendar.getCalendarEventById$(this.data.event.id);
  private readonly held = toSignal(this.held$);
  private readonly newest = toSignal(this.held$.pipe(filter((event) => event !== undefined)), {
    initialValue: this.data.event,
  });
  protected readonly changes = new ItemChanges(
    this.newest,
    computed(() => contentOfEvent(this.newest())),
  );
  protected readonly item = computed(() => {
    const { title, body } = this.changes.content();
    return { id: this.data.event.id, title, body: body.text, formattedBody: body.ops };
  });
  protected readonly isValid = computed(() => endsAfterStart(this.changes.content().timeRange));

  protected readonly leave = askBeforeLeaving(() => this.changes.hasAny() || this.editor().hasOtherFiles());

  constructor() {
    const closed = firstValueFrom(this.dialog.afterClosed());
    this.calendar
      .giveBackEdits(this.data.event.id, (changes) => {
        this.changes.restore(toEventContent(changes), (file) => toEventAttachment(this.data.event.id, file));
        return closed;
      })
      .pipe(takeUntilDestroyed())
      .subscribe();
  }

  protected updateEvent(files: readonly AttachmentFile[]): void {
    if (!this.held()) {
      // It was deleted on another device. What has been written can still be copied.
      this.snackbars.dispatchError('ACTIVITIES.deletedContent', { withTranslation: true });
      return;
    }
    const content = this.changes.finish(files);
    if (!eventTitleText(changeTitle('', content.title)).trim()) {
      this.snackbars.dispatchError('kavoWeb.calendar.invalidTitle', { withTranslation: true });
      return;
    }
    const { id, authorId, title } = this.newest();
    this.calendar.updateCalendarEvent(authorId, id, toEventChanges(content, title));
    this.dialog.close();
  }
}
