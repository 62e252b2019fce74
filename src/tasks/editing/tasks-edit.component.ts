import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ContentAction } from '@kavo/content/camera/content-action';
import { EditItemComponent } from '@kavo/content/editors/edit-item.component';
import { UploadListService } from '@kavo/content/uploads/upload-list.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { keepChanges } from '@kavo/model/changes';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { editedRecord } from '@kavo/ui/inputs/edited-record';
import { filter, firstValueFrom } from 'rxjs';
import { type EditTaskDialogData } from './task-dialog-data';
import { type DueDateSelection, isPast } from './due-date-selection';
import { contentOfTask, type TaskContent, toTaskContent, toTaskUpdate } from './task-content';
import { TaskSettingsComponent } from './task-settings.component';

/** Changes a task. */
@Component({
  selector: 'kavo-tasks-edit',
  imports: [EditItemComponent, TaskSettingsComponent],
  providers: [DragAndDropService, UploadListService],
  template: `
    <kavo-edit-item
      matIcon="close"
      titleTranslationKey="TASK.edit"
      submitButtonTranslationKey="TASK.save"
      [titleMaxLength]="150"
      [mode]="mode"
      [disableSubmit]="isPast()"
      [item]="item()"
      [setAttachments]="attachments()"
      (titleInputChanged)="write({ title: $event })"
      (bodyInputContentChanged)="write({ body: $event })"
      (submitCreate)="save($event.attachments)"
      (closeModal)="leave()"
    >
      <kavo-task-settings
        content-area
        [due]="task().due"
        [isPast]="isPast()"
        [commentsEnabled]="task().commentsEnabled"
        (dueChange)="setDue($event)"
        (commentsEnabledChange)="write({ commentsEnabled: $event })"
      />
    </kavo-edit-item>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksEditComponent {
  private readonly data = inject<EditTaskDialogData>(DIALOG_DATA);
  private readonly snackbars = inject(SnackbarService);
  private readonly tasks = inject(TaskFacade);
  private readonly uploads = inject(UploadListService);
  private readonly dialog = inject(DialogReference);

  private readonly editor = viewChild.required(EditItemComponent);
  protected readonly mode = ContentAction.EditTask;
  private readonly newest = toSignal(
    this.tasks.getTaskById$(this.data.taskId).pipe(filter((task) => task !== undefined)),
    { requireSync: true },
  );
  private readonly before = computed(() => contentOfTask(this.newest()));
  /** What nobody changes here follows the store. */
  protected readonly task = editedRecord(this.before);
  protected readonly item = computed(() => {
    const { title, body } = this.task();
    return { id: this.data.taskId, title, body: body.text, formattedBody: body.ops };
  });
  protected readonly attachments = computed(() =>
    this.newest().attachments.filter(({ file }) => isAmong(this.task().attachments, file)),
  );

  protected readonly leave = askBeforeLeaving(() => this.isChanged(), {
    titleText: 'PROFILE.ignoreEdit.title',
    contentText: 'PROFILE.ignoreEdit.text_v2',
    confirmButtonText: 'PROFILE.ignoreEdit.confirm',
  });

  constructor() {
    const closed = firstValueFrom(this.dialog.afterClosed());
    void this.tasks.giveBackEdit(this.data.taskId, (changes) => {
      this.restore(toTaskContent(changes));
      return closed;
    });
    afterNextRender(() => this.editor().nativeUploadPhotos(this.data.photosToRestore ?? []));
  }

  /** To be asked again whenever it matters: the time goes on. */
  protected isPast(): boolean {
    return isPast(this.task().due);
  }

  protected write(fields: Partial<TaskContent>): void {
    this.task.update((task) => ({ ...task, ...fields }));
  }

  protected setDue(due: DueDateSelection): void {
    if (!isPast(due)) {
      this.write({ due: { date: due.date, time: due.time || null } });
    }
  }

  protected save(files: readonly AttachmentFile[]): void {
    if (this.isPast()) {
      this.snackbars.dispatchError('ERROR.dueDateInvalid', { withTranslation: true });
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
    this.tasks.updateTask(this.data.taskId, toTaskUpdate({ ...this.task(), attachments }));
    this.dialog.close();
  }

  private isChanged(): boolean {
    return !deepEqual(this.task(), this.before()) || this.editor().hasOtherFiles();
  }

  /** What has been written here meanwhile lies over it. */
  private restore(refused: TaskContent): void {
    this.uploads.restore(refused.attachments.filter((file) => !isAmong(this.before().attachments, file)));
    this.task.set(keepChanges(refused, this.before(), this.task()));
  }
}

const isAmong = (files: readonly AttachmentFile[], { id }: AttachmentFile) =>
  files.some((file) => file.id === id);
