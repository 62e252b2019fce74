import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { NavigationService } from '@kavo/core/navigation/navigation.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type PaginationStore } from '@kavo/core/paged-search/pagination-store';
import { TASK_RECIPIENTS_PAGE_SIZE, type Task } from '@kavo/model/tasks/task';
import { type User } from '@kavo/model/users/user';
import { MemberChanges } from '@kavo/store/member-changes.service';
import { TaskActions } from '@kavo/store/tasks/task.actions';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { type TaskListItem } from '@kavo/store/tasks/task-list-item';
import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import { EMPTY, expand, filter, map, type Observable, reduce, tap } from 'rxjs';
import { type CreateTaskDialogData, type EditTaskDialogData } from './editing/task-dialog-data';

interface TaskOptions {
  /** Others have got the task too. */
  isShared?: boolean;
  /** Of the task's own page: where to go once the task is deleted. */
  returnToPath?: string;
  /** Opened by a long press. */
  isPressed?: boolean;
  /** Whether the menu leads to the task's own page. */
  showInformation?: boolean;
}

const INFORMATION: BottomSheetButton = { label: 'TASK.information', matIcon: 'info', resultAction: 'open' };
const AUTHOR_OPTIONS: readonly BottomSheetButton[] = [
  { label: 'TASK.duplicate', matIcon: 'control_point_duplicate', resultAction: 'duplicate' },
  { label: 'TASK.edit', matIcon: 'edit', resultAction: 'edit' },
  { label: 'TASK.delete', matIcon: 'delete', iconColor: 'warn', resultAction: 'delete' },
];

/** What one can do with a whole task, from whichever list or page. */
@Injectable({ providedIn: 'root' })
export class TaskService {
  private readonly tasks = inject(TaskFacade);
  private readonly changes = inject(MemberChanges);
  private readonly dialogs = inject(DialogService);
  private readonly optionsMenu = inject(OptionsMenuService);
  private readonly navigation = inject(NavigationService);
  private readonly router = inject(Router);

  /** Shows the list that the new task is in. */
  openCreateTaskDialog(data: CreateTaskDialogData = {}): void {
    this.dialogs
      .modal<unknown, boolean>(async () => {
        const code = import('./editing/tasks-create.component');
        if (!data.draftForDuplication) {
          await this.tasks.takeBackRefused();
        }
        return (await code).TasksCreateComponent;
      }, data)
      .afterClosed()
      .pipe(filter((isHandedOut) => isHandedOut !== undefined))
      .subscribe((isHandedOut) => this.router.navigateByUrl(isHandedOut ? '/tasks/shared' : '/tasks/actor'));
  }

  editTask(taskId: string, photosToRestore?: readonly string[]): void {
    this.dialogs.modal(() => import('./editing/tasks-edit.component').then((m) => m.TasksEditComponent), {
      taskId,
      photosToRestore,
    } satisfies EditTaskDialogData);
  }

  /** Those who write a task may do everything with it, others only look at it. */
  openOptions(anchor: HTMLElement, task: Task | TaskListItem, options: TaskOptions = {}): void {
    const { isShared = false, returnToPath, isPressed = false, showInformation = false } = options;
    const isAuthor = task.authorId === currentActor.id;
    const actions: Record<string, () => void> = {
      open: () => void this.router.navigate(['/tasks/actor', task.id]),
      duplicate: () => this.duplicateTask(task),
      edit: () => this.editTask(task.id),
      delete: () => this.removeTask(task.id, isShared, returnToPath),
    };
    this.optionsMenu
      .open(
        anchor,
        [...(showInformation || !isAuthor ? [INFORMATION] : []), ...(isAuthor ? AUTHOR_OPTIONS : [])],
        {
          isPressed,
        },
      )
      .subscribe((action) => typeof action === 'string' && actions[action]?.());
  }

  /** Everybody who has the task gets the copy, until its author says otherwise. Files and the due date are not copied. */
  duplicateTask(task: Task | TaskListItem): void {
    this.getAllRecipientUserIds(task.id).subscribe((selectedUserIds) =>
      this.openCreateTaskDialog({
        draftForDuplication: {
          summary: task.title,
          body: task.body ?? '',
          formattedBody: 'formattedBody' in task ? task.formattedBody : undefined,
          dueTime: '',
          selectedUserIds,
          selectedGroupIds: [],
          commentsEnabled: 'commentsEnabled' in task && task.commentsEnabled,
        },
      }),
    );
  }

  removeTask(taskId: string, isShared: boolean, returnToPath?: string): void {
    const texts = isShared ? 'TASK.shared.confirm.dialog' : 'TASK.actor.confirm.dialog';
    this.dialogs
      .confirm$({
        titleText: `${texts}.title`,
        contentText: `${texts}.content_v2`,
        confirmButtonText: 'TASK.shared.confirm.dialog.button',
      })
      .pipe(filter(Boolean))
      .subscribe(() => {
        this.tasks.removeTask(taskId);
        if (returnToPath) {
          void this.navigation.navigateBackwards(returnToPath);
        }
      });
  }

  /** `list` shows who has the task. */
  removeUserFromTask(
    { id }: Pick<User, 'id'>,
    taskId: string,
    list: Pick<PaginationStore<unknown>, 'removeOne'>,
  ): void {
    const texts = 'TASKS.RECIPIENTS.remove_recipient';
    const params = { taskId, recipientIds: [id] };
    this.dialogs.confirmAndSend(
      {
        titleText: `${texts}.confirmationTitle`,
        contentText: `${texts}.confirmationText_v2`,
        confirmButtonText: `${texts}.confirmationPrompt`,
      },
      (cancelled$) =>
        this.changes
          .send(
            params,
            cancelled$,
            () => this.tasks.removeRecipientFromTask(params),
            TaskActions.removedRecipientFromTask,
            TaskActions.removeRecipientError,
          )
          .pipe(tap(() => list.removeOne(id))),
    );
  }

  /** Without the signed-in user. */
  private getAllRecipientUserIds(taskId: string): Observable<string[]> {
    const getPage = (after?: string | null) =>
      this.tasks.fetchRecipients(taskId, TASK_RECIPIENTS_PAGE_SIZE, after);
    return getPage().pipe(
      expand(({ cursor }) => (cursor.has_more ? getPage(cursor.after) : EMPTY)),
      reduce((ids, { recipients }) => [...ids, ...recipients.map(({ user }) => user.id)], [] as string[]),
      map((ids) => ids.filter((id) => id !== currentActor.id)),
    );
  }
}
