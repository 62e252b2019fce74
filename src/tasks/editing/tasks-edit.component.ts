import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ContentAction } from '@kavo/content/camera/content-action';
import { EditItemComponent } from '@kavo/content/editors/edit-item.component';
import { ItemChanges } from '@kavo/content/editors/item-changes';
import { UploadListService } from '@kavo/content/uploads/upload-list.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { toTaskAttachment } from '@kavo/model/tasks/task-files';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { filter, firstValueFrom } from 'rxjs';
import { type EditTaskDialogData } from './task-dialog-data';
import { type DueDateSelection, isPast } from './due-date-selection';
import { contentOfTask, toTaskContent, toTaskUpdate } from './task-content';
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
      [setAttachments]="changes.attachments()"
      (titleInputChanged)="changes.write({ title: $event })"
      (bodyInputContentChanged)="changes.write({ body: $event })"
      (submitCreate)="save($event.attachments)"
      (closeModal)="leave()"
    >
      <kavo-task-settings
        content-area
        [due]="task().due"
        [isPast]="isPast()"
        [commentsEnabled]="task().commentsEnabled"
        (dueChange)="setDue($event)"
        (commentsEnabledChange)="changes.write({ commentsEnabled: $event })"
      />
    </kavo-edit-item>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksEditComponent {
  private readonly data = inject<EditTaskDialogData>(DIALOG_DATA);
  private readonly snackbars = inject(SnackbarService);
  private readonly tasks = inject(TaskFacade);
  private readonly dialog = inject(DialogReference);

  private readonly editor = viewChild.required(EditItemComponent);
  protected readonly mode = ContentAction.EditTask;
  private readonly newest = toSignal(
    this.tasks.getTaskById$(this.data.taskId).pipe(filter((task) => task !== undefined)),
    { initialValue: this.data.task },
  );
  protected readonly changes = new ItemChanges(
    this.newest,
    computed(() => contentOfTask(this.newest())),
  );
  protected readonly task = this.changes.content;
  protected readonly item = computed(() => {
    const { title, body } = this.task();
    return { id: this.data.taskId, title, body: body.text, formattedBody: body.ops };
  });

  protected readonly leave = askBeforeLeaving(() => this.changes.hasAny() || this.editor().hasOtherFiles());

  constructor() {
    const closed = firstValueFrom(this.dialog.afterClosed());
    this.tasks
      .giveBackEdits(this.data.taskId, (changes) => {
        this.changes.restore(toTaskContent(changes), (file) => toTaskAttachment(this.data.taskId, file));
        return closed;
      })
      .pipe(takeUntilDestroyed())
      .subscribe();
    afterNextRender(() => this.editor().nativeUploadPhotos(this.data.photosToRestore ?? []));
  }

  /** To be asked again whenever it matters: the time goes on. */
  protected isPast(): boolean {
    return isPast(this.task().due);
  }

  protected setDue(due: DueDateSelection): void {
    if (!isPast(due)) {
      this.changes.write({ due: { date: due.date, time: due.time || null } });
    }
  }

  protected save(files: readonly AttachmentFile[]): void {
    if (this.isPast()) {
      this.snackbars.dispatchError('ERROR.dueDateInvalid', { withTranslation: true });
      return;
    }
    this.tasks.updateTask(this.data.taskId, toTaskUpdate(this.changes.finish(files)));
    this.dialog.close();
  }
}
