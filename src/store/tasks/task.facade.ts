import { inject, Injectable } from '@angular/core';
import { RefusedDrafts } from '@kavo/core/drafts/refused-drafts.service';
import { RefusedWrites } from '@kavo/core/pending-writes/refused-writes';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import {
  type RecipientStatus,
  type Task,
  type TaskCreationRequest,
  type TaskUpdateRequest,
} from '@kavo/model/tasks/task';
import { requestOf, withTaskEdit } from '@kavo/model/tasks/task.requests';
import { generateUuid } from '@kavo/platform/text/uuid';
import { type MemoizedSelector, Store } from '@ngrx/store';
import {
  combineLatest,
  delayWhen,
  distinctUntilChanged,
  filter,
  firstValueFrom,
  map,
  type Observable,
  take,
  tap,
} from 'rxjs';
import { registerLate } from '../register-late';
import { UsersFacade } from '../users/users.facade';
import { provideTasksStore } from './provide-tasks-store';
import { setTaskWithAuthorName, type TaskListItem } from './task-list-item';
import { type StandingChange } from './task-change.actions';
import { taskDraftIdentity, toTaskDraft } from './task-draft';
import { TaskActions, type TaskRecipientsChange } from './task.actions';
import { type TaskRecipientsPage, TasksBackendService } from './tasks-backend.service';
import { tasksFeature } from './tasks.reducer';
import { TasksSelectors } from './tasks.selectors';

type SelectTasks = MemoizedSelector<object, Task[]>;

/**
 * The tasks of the signed-in user. It loads them and keeps them up to date from when it is first asked for; what belongs to
 * the first screen asks `TaskCountsService` instead.
 */
@Injectable({ providedIn: 'root' })
export class TaskFacade {
  private readonly store = inject(Store);
  private readonly users = inject(UsersFacade);
  private readonly backend = inject(TasksBackendService);
  private readonly refusedDrafts = inject(RefusedDrafts);
  private readonly refused = inject(RefusedWrites);
  private readonly shownTasks = this.store.selectSignal(TasksSelectors.selectTaskEntities);
  private readonly isEnabled = inject(RuntimeConfigService).tasksEnabled;

  readonly myTasksNew$ = this.list(TasksSelectors.selectMyTasksNew);
  readonly myTasksOpen$ = this.list(TasksSelectors.selectMyTasksOpen);
  readonly myTasksCompleted$ = this.list(TasksSelectors.selectMyTasksCompleted);
  readonly cursorForCompletedTasks$ = this.store.select(TasksSelectors.selectCursorForCompletedTasks);
  readonly hasMoreCompletedTasks$ = this.store.select(TasksSelectors.selectHasMoreCompletedTasks);

  readonly myTasksNewAndOpenCount$ = this.count(
    TasksSelectors.selectMyTasksNew,
    TasksSelectors.selectMyTasksOpen,
  );
  readonly myTasksNewCount$ = this.count(TasksSelectors.selectMyTasksNew);
  readonly myTasksTotalCount$ = this.count(
    TasksSelectors.selectMyTasksNew,
    TasksSelectors.selectMyTasksOpen,
    TasksSelectors.selectMyTasksCompleted,
  );
  readonly myTasksCompletedCount$ = this.count(TasksSelectors.selectMyTasksCompleted);

  readonly getRecipients: TasksBackendService['getRecipients'] = (...query) =>
    this.backend.getRecipients(...query);

  /** The tasks of the last visit have been read. */
  readonly isInitialized$ = this.store.select(TasksSelectors.selectTasksInitialized);
  readonly isLoading$ = this.store.select(TasksSelectors.selectTasksLoading);
  /** The latest load has failed; asking again is another try. */
  readonly hasFailed$ = this.store.select(TasksSelectors.selectTasksFailed);
  /** Whether a task that is not held can be told to be none: the server has sent the lists, or there is no hope that it will. */
  readonly isSettled$ = this.store
    .select(TasksSelectors.selectTasksState)
    .pipe(
      map(
        ({ isInitialized, isLoading, hasFailed }) =>
          !this.isEnabled || (isInitialized && (!isLoading || hasFailed || !navigator.onLine)),
      ),
    );
  readonly isCompletedTasksLoading$ = this.store.select(TasksSelectors.selectCompletedTasksLoading);
  readonly distributedTasks$ = this.store.select(TasksSelectors.selectDistributedTasks);

  constructor() {
    registerLate(provideTasksStore());
  }

  /** The server may name a new task anew; its page is still open by the former id. */
  getTaskById$(id: string): Observable<Task | undefined> {
    return this.store.select(
      (state) =>
        TasksSelectors.selectTaskEntities(state)[id] ??
        TasksSelectors.selectAllTasks(state).find(({ clientContentId }) => clientContentId === id),
    );
  }

  /**
   * What the server would not take of a task's changes, unless another tab has it; also what it refuses from now on. `show`
   * puts it into the dialog for the task and resolves when that has closed: a page that only loads anew has it still.
   */
  giveBackEdits(taskId: string, show: (changes: TaskUpdateRequest) => Promise<unknown>): Observable<unknown> {
    return this.refused.giveBackEdits(
      this.refused
        .list$(TaskActions.updateTask)
        .pipe(map((edits) => edits.filter((edit) => edit.taskId === taskId))),
      this.store
        .select(tasksFeature.selectChangesUnderWay)
        .pipe(map((changes) => changes.some((change) => change.taskId === taskId && change.edit))),
      (edit) => {
        const task = this.shownTasks()[taskId];
        return show(task ? withTaskEdit(task, edit) : edit.changes);
      },
    );
  }

  /** What the server would not take becomes the draft of the next new task, unless something else has been begun there. */
  async takeBackRefused(): Promise<void> {
    const [refused] = await firstValueFrom(
      this.refused.list$(TaskActions.addPendingTaskOwn, TaskActions.addPendingTaskDistributed),
    );
    if (refused) {
      const { task, authorId, clientMessageId } = refused;
      await this.refusedDrafts.giveBack(
        clientMessageId,
        taskDraftIdentity(authorId),
        toTaskDraft(task, authorId),
      );
    }
  }

  requestTasks(): void {
    this.store.dispatch(TaskActions.tasksRequested());
  }

  /** Its box changes at once, and the task its list when the server has answered. */
  updateMyRecipientStatus(taskId: string, recipientStatus: RecipientStatus): void {
    this.changeMyStanding({ taskId, recipientStatus });
  }

  /**
   * The user has seen these. What they have finished meanwhile stays so: here, though the server may not have answered yet,
   * and on other devices, of which fresh lists tell.
   */
  setStatusFromNewToOpen(seenIds: ReadonlySet<string>): void {
    const areFresh$ = this.store
      .select(TasksSelectors.selectTasksState)
      .pipe(filter(({ isLoading, hasFailed }) => !isLoading && !hasFailed));
    this.myTasksNew$
      .pipe(
        take(1),
        map((tasks) => tasks.filter(({ id }) => seenIds.has(id))),
        filter(({ length }) => length > 0),
        tap(() => this.requestTasks()),
        delayWhen(() => areFresh$),
      )
      .subscribe((tasks) =>
        tasks.forEach(({ id: taskId }) =>
          this.changeMyStanding({ taskId, recipientStatus: 'open', isOnlySeen: true }),
        ),
      );
  }

  addPendingTaskDistributed(task: TaskCreationRequest, clientMessageId: string, authorId: string): void {
    this.store.dispatch(
      TaskActions.addPendingTaskDistributed({ task, clientMessageId, authorId, distributed: true }),
    );
  }

  addPendingTaskOwn(task: TaskCreationRequest, clientMessageId: string, authorId: string): void {
    this.store.dispatch(
      TaskActions.addPendingTaskOwn({ task, clientMessageId, authorId, distributed: false }),
    );
  }

  removeTask(taskId: string): void {
    this.store.dispatch(TaskActions.removeTask({ taskId, clientMessageId: generateUuid() }));
  }

  updateTask(taskId: string, changes: TaskUpdateRequest): void {
    const task = this.shownTasks()[taskId];
    this.store.dispatch(
      TaskActions.updateTask({
        taskId,
        before: task && requestOf(task),
        changes,
        clientMessageId: generateUuid(),
      }),
    );
  }

  fetchFinishedRecipients(
    taskId: string,
    count: number,
    after?: string | null,
  ): Observable<TaskRecipientsPage> {
    return this.getRecipients(taskId, count, after, '', 'MEMBER', ['FINISHED']);
  }

  fetchOpenRecipients(taskId: string, count: number, after?: string | null): Observable<TaskRecipientsPage> {
    return this.getRecipients(taskId, count, after, '', 'MEMBER', ['OPEN', 'NEW']);
  }

  fetchRecipients(taskId: string, count: number, after?: string | null): Observable<TaskRecipientsPage> {
    return this.getRecipients(taskId, count, after, '', 'MEMBER', ['OPEN', 'NEW', 'FINISHED']);
  }

  /** A failure is for the caller to show. */
  addRecipients$(change: TaskRecipientsChange): Observable<number> {
    return this.backend.addRecipients(change);
  }

  /** A failure is for the caller to show. */
  removeRecipients$(change: TaskRecipientsChange): Observable<unknown> {
    return this.backend.removeRecipients(change);
  }

  /** The outcome is an action, "removed" or an error, which the user has been told of. */
  removeRecipientFromTask(params: TaskRecipientsChange): void {
    this.store.dispatch(TaskActions.removeRecipientFromTask({ params }));
  }

  fetchCompletedTasks(count: number, after?: string | null): void {
    this.store.dispatch(TaskActions.tasksCompletedRequested());
    this.store.dispatch(TaskActions.loadTasksCompleted({ count, after }));
  }

  readonly setTaskWithAuthorName = setTaskWithAuthorName;

  private changeMyStanding(change: Omit<StandingChange, 'finishedAt' | 'clientMessageId'>): void {
    this.store.dispatch(
      TaskActions.updateMyRecipientStatus({
        ...change,
        finishedAt: new Date(),
        clientMessageId: generateUuid(),
      }),
    );
  }

  private list(select: SelectTasks): Observable<TaskListItem[]> {
    const items = new WeakMap<Task, TaskListItem>();
    return combineLatest([this.store.select(select), this.users.getUserDictionary()]).pipe(
      map(([tasks, users]) =>
        tasks.map((task) => {
          const item = setTaskWithAuthorName(task, users);
          const former = items.get(task);
          if (former?.authorName === item.authorName) {
            // A row whose task has not changed need not be drawn anew.
            return former;
          }
          items.set(task, item);
          return item;
        }),
      ),
    );
  }

  private count(...lists: SelectTasks[]): Observable<number> {
    return this.store
      .select((state) => lists.reduce((sum, select) => sum + select(state).length, 0))
      .pipe(distinctUntilChanged());
  }
}
