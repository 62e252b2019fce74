import { inject, Injectable } from '@angular/core';
import { TasksApiService } from '@kavo/core-api/tasks/tasks-api.service';
import { type DistributedTaskDTO } from '@kavo/core-api/tasks/tasks.dto';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { type RecipientStatus, type Task } from '@kavo/model/tasks/task';
import { fromDistributedTaskDto, fromOwnTaskDto } from '@kavo/model/tasks/task.mapper';
import { toTaskCreationDto, withTaskEdit } from '@kavo/model/tasks/task.requests';
import { Store } from '@ngrx/store';
import { first, map, type Observable, of, switchMap, timeout } from 'rxjs';
import { newest } from '../newest';
import { type StandingChange, type TaskEdit } from './task-change.actions';
import { type SubmittedTask } from './task-creation.actions';
import { TaskFacade } from './task.facade';
import { TasksBackendService } from './tasks-backend.service';
import { tasksFeature } from './tasks.reducer';

/** In milliseconds. */
const LONGEST_WAIT_FOR_LISTS = 10_000;

/** Sends what the queue holds. */
@Injectable({ providedIn: 'root' })
export class TaskWritesService {
  /** For the comments, whose requests need nothing else. */
  readonly api = inject(TasksApiService);
  private readonly backend = inject(TasksBackendService);
  private readonly store = inject(Store);
  private readonly tasks = this.store.selectSignal(tasksFeature.selectEntities);
  private readonly isEnabled = inject(RuntimeConfigService).tasksEnabled;

  /** The tasks of the last visit would take the place of what an answer brought before them. */
  private readonly restored$ = inject(TaskFacade).isInitialized$.pipe(
    first((isInitialized) => isInitialized || !this.isEnabled),
  );

  /** The answer is left to be read later: one that cannot be read does not mean that the task was refused. */
  createTask({ task, distributed }: SubmittedTask): Observable<(() => Task) | null> {
    const toTask = distributed ? fromDistributedTaskDto : fromOwnTaskDto;
    return this.restored$.pipe(
      switchMap(() => this.api.createTask(toTaskCreationDto(task))),
      map((dto: DistributedTaskDTO | null) => dto && (() => toTask(dto))),
    );
  }

  /** It may have waited long: what its author has changed elsewhere since stays. */
  updateTask({ taskId, ...edit }: TaskEdit): Observable<{ task?: Task }> {
    const held = () => this.tasks()[taskId];
    const asked$ = this.backend.getTasks().pipe(map((tasks) => tasks.find(({ id }) => id === taskId)));
    return this.restored$.pipe(
      switchMap(() => newest(held, asked$)),
      map((task = held()) => (task ? withTaskEdit(task, edit) : edit.changes)),
      switchMap((changes) => newest(held, this.backend.updateTask(taskId, changes))),
      map((task) => ({ task })),
    );
  }

  /** Gives nothing if there was nothing to change. */
  updateMyStatus({
    taskId,
    recipientStatus,
    isOnlySeen,
  }: StandingChange): Observable<RecipientStatus | null> {
    return this.restored$.pipe(
      switchMap(() => (isOnlySeen ? this.isStillNew(taskId) : of(true))),
      switchMap((isWanted) =>
        isWanted ? this.backend.updateMyRecipientStatus(taskId, recipientStatus) : of(null),
      ),
    );
  }

  /** The user may have finished it on another device: lists of an earlier visit do not tell. */
  private isStillNew(taskId: string): Observable<boolean> {
    return this.store.select(tasksFeature.selectTasksState).pipe(
      first(({ isFresh }) => isFresh),
      map(({ entities }) => entities[taskId]?.taskStatus === 'new'),
      timeout({ first: LONGEST_WAIT_FOR_LISTS, with: () => of(false) }),
    );
  }
}
