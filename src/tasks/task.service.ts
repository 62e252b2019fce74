import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { ContentAction } from '@kavo/content/camera/content-action';
import { NativeCameraService } from '@kavo/content/camera/native-camera.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { NavigationService, TASKS_ROUTE_NAME } from '@kavo/core/navigation/navigation.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type PaginationStore } from '@kavo/core/paged-search/pagination-store';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { TASK_RECIPIENTS_PAGE_SIZE, type Task } from '@kavo/model/tasks/task';
import { isNormalUser, type User } from '@kavo/model/users/user';
import { type EveryFieldOf } from '@kavo/platform/values/every-field-of';
import { CancellableChanges } from '@kavo/store/cancellable-changes.service';
import { TaskActions } from '@kavo/store/tasks/task.actions';
import { type TaskDraft } from '@kavo/store/tasks/task-draft';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import {
  EMPTY,
  expand,
  filter,
  finalize,
  first,
  lastValueFrom,
  map,
  type Observable,
  of,
  reduce,
  type Subscription,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import { type CreateTaskDialogData, type EditTaskDialogData } from './editing/task-dialog-data';

interface TaskOptions {
  /** Others have got the task too. */
  isShared?: boolean;
  /** Of the task's own page: where to go once the task is deleted. */
  returnToPath?: string;
  /** Opened by a long press. */
  isPressed?: boolean;
}

/** Finished tasks in one page of their list. */
export const COMPLETED_PAGE_SIZE = 20;

const READER_OPTIONS: readonly BottomSheetButton[] = [
  { label: 'TASK.information', matIcon: 'info', resultAction: 'open' },
];
const AUTHOR_OPTIONS: readonly BottomSheetButton[] = [
  { label: 'TASK.duplicate', matIcon: 'control_point_duplicate', resultAction: 'duplicate' },
  { label: 'TASK.edit', matIcon: 'edit', resultAction: 'edit' },
  { label: 'TASK.delete', matIcon: 'delete', iconColor: 'warn', resultAction: 'delete' },
];

/** Files and the due date stay with the first one. */
function copyOf({ title, body, formattedBody, commentsEnabled }: Task, selectedUserIds: string[]): TaskDraft {
  return {
    summary: title,
    body: body ?? '',
    formattedBody,
    attachments: [],
    dueDate: null,
    dueTime: null,
    selectedUserIds,
    selectedGroupIds: [],
    commentsEnabled,
  } satisfies EveryFieldOf<TaskDraft>;
}

/** What one can do with a whole task, from whichever list or page. */
@Injectable({ providedIn: 'root' })
export class TaskService {
  private readonly tasks = inject(TaskFacade);
  private readonly changes = inject(CancellableChanges);
  private readonly dialogs = inject(DialogService);
  private readonly optionsMenu = inject(OptionsMenuService);
  private readonly navigation = inject(NavigationService);
  private readonly router = inject(Router);
  private readonly camera = inject(NativeCameraService);
  private readonly snackbars = inject(SnackbarService);
  private copying?: Subscription;
  /** Whom a copy goes to is still being found. */
  readonly isCopying = signal(false);

  /** Anew; those who look at the lists keep what is there until then. */
  loadLists(): void {
    this.tasks.requestTasks();
    this.tasks.fetchCompletedTasks(COMPLETED_PAGE_SIZE);
  }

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
      .subscribe(async (isHandedOut) => {
        await this.router.navigateByUrl(isHandedOut ? '/tasks/shared' : '/tasks/actor');
        this.navigation.scrollRouteToTop(TASKS_ROUTE_NAME);
      });
  }

  editTask(taskId: string, photosToRestore?: readonly string[]): void {
    this.findHeld(taskId).subscribe((task) =>
      this.dialogs.modal(() => import('./editing/tasks-edit.component').then((m) => m.TasksEditComponent), {
        taskId,
        task,
        photosToRestore,
      } satisfies EditTaskDialogData),
    );
  }

  /** Those who write a task may do everything with it, others only look at it. Resolves when the menu has closed. */
  async openOptions(
    anchor: HTMLElement,
    { id, authorId }: Pick<Task, 'id' | 'authorId'>,
    { isShared = false, returnToPath, isPressed = false }: TaskOptions = {},
  ): Promise<void> {
    const actions: Record<string, () => void> = {
      open: () => void this.router.navigate(['/tasks/actor', id]),
      duplicate: () => this.duplicateTask(id),
      edit: () => this.editTask(id),
      delete: () => this.removeTask(id, isShared, returnToPath),
    };
    const options = authorId === currentActor.id ? AUTHOR_OPTIONS : READER_OPTIONS;
    const action = await lastValueFrom(this.optionsMenu.open(anchor, options, { isPressed }), {
      defaultValue: undefined,
    });
    if (typeof action === 'string') {
      actions[action]?.();
    }
  }

  /**
   * Everybody who has the task gets the copy, until its author says otherwise. It may take a while to find them: whoever
   * asks again gets one copy, whoever has gone elsewhere none.
   */
  duplicateTask(taskId: string): void {
    this.copying?.unsubscribe();
    this.isCopying.set(true);
    this.copying = this.findHeld(taskId)
      .pipe(
        switchMap((task) =>
          (task.distributed ? this.getAllRecipientUserIds(taskId) : of([])).pipe(
            map((selectedUserIds) => copyOf(task, selectedUserIds)),
          ),
        ),
        takeUntil(this.router.events.pipe(filter((event) => event instanceof NavigationStart))),
        finalize(() => this.isCopying.set(false)),
      )
      .subscribe({
        next: (draftForDuplication) => this.openCreateTaskDialog({ draftForDuplication }),
        error: (error: unknown) => {
          reportError(error);
          this.snackbars.dispatchError('TASKS.RECIPIENTS.error.default', { withTranslation: true });
        },
      });
  }

  removeTask(taskId: string, isShared: boolean, returnToPath?: string): void {
    const texts = isShared ? 'TASK.shared.confirm.dialog' : 'TASK.actor.confirm.dialog';
    this.dialogs
      .confirm$({
        titleText: `${texts}.title`,
        contentText: `${texts}.content_v2`,
        confirmButtonText: 'TASK.shared.confirm.dialog.button',
      })
      .pipe(
        filter(Boolean),
        // First, for the page of a task that is gone leaves by itself.
        switchMap(async () => returnToPath && this.navigation.navigateBackwards(returnToPath)),
      )
      .subscribe(() => this.tasks.removeTask(taskId));
  }

  /** Goes on with a task whose photo was being taken when Android ended the app. Called by a page as it is built. */
  initRestoreGetPhotoForTask(): void {
    const destroyRef = inject(DestroyRef);
    this.camera
      .restoreData$([ContentAction.CreateTask, ContentAction.EditTask])
      .pipe(take(1), takeUntilDestroyed(destroyRef))
      .subscribe(({ action, photos, contentId }) => {
        if (photos.length && action === ContentAction.CreateTask) {
          this.openCreateTaskDialog({ photosToRestore: photos });
        } else if (photos.length && contentId) {
          this.tasks
            .getTaskById$(contentId)
            .pipe(first(Boolean), takeUntilDestroyed(destroyRef))
            .subscribe(() => this.editTask(contentId, photos));
        }
        this.camera.onRestoreComplete();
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

  /** It may have been deleted elsewhere since its menu was opened. */
  private findHeld(taskId: string): Observable<Task> {
    return this.tasks.getTaskById$(taskId).pipe(
      take(1),
      tap((task) => {
        if (!task) {
          this.snackbars.dispatchError('TASK.info.dialog.delete.content', { withTranslation: true });
        }
      }),
      filter((task) => task !== undefined),
    );
  }

  /** Without the signed-in user and those who have left. */
  private getAllRecipientUserIds(taskId: string): Observable<string[]> {
    const getPage = (after?: string | null) =>
      this.tasks.fetchRecipients(taskId, TASK_RECIPIENTS_PAGE_SIZE, after);
    return getPage().pipe(
      expand(({ cursor }) => (cursor.has_more && cursor.after ? getPage(cursor.after) : EMPTY)),
      reduce((users, { recipients }) => [...users, ...recipients.map(({ user }) => user)], [] as User[]),
      map((users) => users.filter(isNormalUser).flatMap(({ id }) => (id === currentActor.id ? [] : id))),
    );
  }
}
