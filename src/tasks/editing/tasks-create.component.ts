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
import { CreateItemComponent } from '@kavo/content/editors/create-item.component';
import { ItemDraftKeeper } from '@kavo/content/editors/item-draft';
import { ItemOptionComponent } from '@kavo/content/editors/item-option.component';
import { UploadListService } from '@kavo/content/uploads/upload-list.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { hasBodyContent, withoutPictures } from '@kavo/model/rich-text/formatted-body';
import { parseDueDate, toDueDateText } from '@kavo/model/tasks/due-date';
import { type TaskCreationRequest } from '@kavo/model/tasks/task';
import { toTaskAttachment } from '@kavo/model/tasks/task-files';
import { generateUuid } from '@kavo/platform/text/uuid';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { emptyTaskDraft, type TaskDraft, taskDraftIdentity } from '@kavo/store/tasks/task-draft';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { askBeforeLeaving, discardFiles } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { editedRecord } from '@kavo/ui/inputs/edited-record';
import { followLedGroups } from '@kavo/users/pickers/led-groups';
import { Pickers } from '@kavo/users/pickers/pickers.service';
import { type CreateTaskDialogData } from './task-dialog-data';
import { type DueDateSelection, hasPassedToday } from './due-date-selection';
import { TaskSettingsComponent } from './task-settings.component';

/** Writes a task for oneself or for others; closes with whether others got it. */
@Component({
  selector: 'kavo-tasks-create',
  imports: [CreateItemComponent, ItemOptionComponent, L10nNumberPipe, TaskSettingsComponent, TranslatePipe],
  providers: [DragAndDropService, UploadListService],
  template: `
    <kavo-create-item
      matIcon="close"
      titleTranslationKey="TASK.new"
      submitButtonTranslationKey="TASK.create"
      [titleMaxLength]="150"
      [mode]="mode"
      [disableSubmit]="isPast()"
      [initialDraft]="draft.initial()"
      (titleInputChanged)="write({ summary: $event })"
      (bodyInputContentChanged)="write({ body: $event.text, formattedBody: $event.ops })"
      (contentIsReady)="draft.keep()"
      (submitCreate)="create()"
      (closeModal)="leave()"
    >
      <div content-area>
        <kavo-item-option icon="person_add" label="TASK.assignUsers" (opened)="selectUsers()">
          @if (task().selectedUserIds.length; as count) {
            {{ count | l10nNumber }}
            {{
              (count === 1 ? 'kavoWeb.tasks.userAssigned.one' : 'kavoWeb.tasks.userAssigned.other')
                | translate
            }}
          } @else {
            {{ 'TASK.assignUsers' | translate }}
          }
        </kavo-item-option>
        @if (ownGroupIds()?.length || task().selectedGroupIds.length) {
          <kavo-item-option icon="group_add" label="TASK.assignGroups" (opened)="selectGroups()">
            @if (task().selectedGroupIds.length; as count) {
              {{ count | l10nNumber }}
              {{
                (count === 1 ? 'kavoWeb.tasks.groupAssigned.one' : 'kavoWeb.tasks.groupAssigned.other')
                  | translate
              }}
            } @else {
              {{ 'TASK.assignGroups' | translate }}
            }
          </kavo-item-option>
        }
        <kavo-task-settings
          [due]="due()"
          [isPast]="isPast()"
          [commentsEnabled]="task().commentsEnabled"
          (dueChange)="setDue($event)"
          (commentsEnabledChange)="write({ commentsEnabled: $event })"
        />
      </div>
    </kavo-create-item>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksCreateComponent {
  private readonly data = inject<CreateTaskDialogData>(DIALOG_DATA);
  private readonly pickers = inject(Pickers);
  private readonly snackbars = inject(SnackbarService);
  private readonly tasks = inject(TaskFacade);
  private readonly uploads = inject(UploadListService);
  protected readonly dialog = inject<DialogReference<unknown, boolean>>(DialogReference);

  private readonly editor = viewChild.required(CreateItemComponent);
  private readonly actorId = currentActor.id ?? '';
  private readonly clientContentId = generateUuid();
  protected readonly mode = ContentAction.CreateTask;

  /** The copy of another task is not kept: what had been begun before is still there afterwards. */
  protected readonly draft = new ItemDraftKeeper<TaskDraft>(
    this.data.draftForDuplication ? undefined : taskDraftIdentity(this.actorId),
    {
      ...emptyTaskDraft,
      ...this.data.draftForDuplication,
      formattedBody: withoutPictures(this.data.draftForDuplication?.formattedBody),
    },
    () => this.task(),
    (file) => toTaskAttachment(this.clientContentId, file),
  );
  protected readonly task = editedRecord((): TaskDraft => this.draft.initial() ?? emptyTaskDraft);
  protected readonly due = computed((): DueDateSelection => {
    const { dueDate, dueTime: time } = this.task();
    return { date: parseDueDate(dueDate), time };
  });
  protected readonly isHandedOut = computed(() => {
    const { selectedUserIds, selectedGroupIds } = this.task();
    return selectedUserIds.length + selectedGroupIds.length > 0;
  });
  protected readonly ownGroupIds = followLedGroups(
    () => this.task().selectedGroupIds,
    (selectedGroupIds) => this.write({ selectedGroupIds }),
  );

  private readonly hasFiles = toSignal(this.uploads.uploadAvailable$);
  /** Of a copy nothing is kept, otherwise all but the files that are not uploaded yet. */
  private readonly askToLeave = this.data.draftForDuplication
    ? askBeforeLeaving(() => this.hasFiles() || !deepEqual(this.task(), this.draft.initial()))
    : askBeforeLeaving(this.draft.lacksFiles, {
        question: { ...discardFiles, contentText: 'UPLOAD.confirmUnfinishedMessage' },
      });

  constructor() {
    afterNextRender(() => this.editor().nativeUploadPhotos(this.data.photosToRestore ?? []));
  }

  protected leave(): void {
    if (this.data.draftForDuplication || this.draft.lacksFiles()) {
      this.askToLeave();
    } else {
      this.dialog.close(this.isHandedOut());
    }
  }

  /** To be asked again whenever it matters: the time goes on. */
  protected isPast(): boolean {
    return hasPassedToday(this.due());
  }

  protected write(fields: Partial<TaskDraft>): void {
    this.task.update((task) => ({ ...task, ...fields }));
  }

  protected setDue({ date, time }: DueDateSelection): void {
    if (!hasPassedToday({ date, time })) {
      this.write({ dueDate: date && toDueDateText(date), dueTime: time });
    }
  }

  protected selectUsers(): void {
    this.pickers
      .pickPeople({
        isCurrentUserShown: false,
        titleTranslationKey: 'TASK.assignTo',
        users: this.task().selectedUserIds,
      })
      .subscribe((selectedUserIds) => this.write({ selectedUserIds }));
  }

  protected selectGroups(): void {
    this.pickers
      .pickGroups({ titleTranslationKey: 'TASK.assignTo', groups: this.task().selectedGroupIds })
      .subscribe((selectedGroupIds) => this.write({ selectedGroupIds }));
  }

  protected create(): void {
    if (this.isPast()) {
      this.snackbars.dispatchError('ERROR.dueDateInvalid', { withTranslation: true });
      return;
    }
    const request = this.toRequest(this.task());
    if (this.isHandedOut()) {
      this.tasks.addPendingTaskDistributed(request, request.clientContentId, this.actorId);
    } else {
      this.tasks.addPendingTaskOwn(request, request.clientContentId, this.actorId);
    }
    void this.draft.clear();
    this.dialog.close(this.isHandedOut());
    this.snackbars.dispatchStandard('TASK.success.create', { withTranslation: true });
  }

  private toRequest(draft: TaskDraft): TaskCreationRequest {
    const { summary: title, selectedUserIds, selectedGroupIds: groupIds, ...content } = draft;
    const { body: text, formattedBody: ops } = content;
    const uploads = this.uploads.getAttachmentResult();
    return {
      ...content,
      clientContentId: this.draft.itemId(),
      title,
      formattedBody: hasBodyContent({ text, ops }) ? ops : undefined,
      attachments: uploads.ok ? uploads.attachments : [],
      recipients: this.isHandedOut() ? selectedUserIds : [this.actorId],
      groupIds,
      dueDate: content.dueDate ?? null,
      dueTime: content.dueTime || null,
    };
  }
}
