import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { loadPatiently } from '@kavo/core/http/load-patiently';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { type Asked, note } from '@kavo/model/answers';
import { type Task } from '@kavo/model/tasks/task';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  defer,
  forkJoin,
  map,
  type MonoTypeOperatorFunction,
  type Observable,
  of,
  switchMap,
} from 'rxjs';
import { type LoadedTasks, type SubmittedTask } from './task-creation.actions';
import { TaskActions } from './task.actions';
import { type CompletedTasksPage, TasksBackendService } from './tasks-backend.service';
import { tasksFeature } from './tasks.reducer';

/** Of the finished tasks the newest, among which are those that were finished on another device. */
const FINISHED_COUNT = 20;

interface Loaded<Answer> {
  answer: Answer;
  /** What was held when the server was asked. */
  asked: Asked<Task>;
}

/** The lists of tasks as the server has them. */
@Injectable({ providedIn: 'root' })
export class TaskListsService {
  private readonly backend = inject(TasksBackendService);
  private readonly writes = inject(OptimisticContentHandlerService);
  private readonly tasks = inject(Store).selectSignal(tasksFeature.selectEntities);

  load(): Observable<Action> {
    return loadPatiently(
      this.noteHeld(this.backend.getTasks()).pipe(switchMap((lists) => this.settle(lists))),
      TaskActions.tasksFailed,
    );
  }

  /** The lists are whole but for what the user has finished: whatever else is held and found nowhere is gone. */
  private settle({ answer: listed, asked }: Loaded<Task[]>): Observable<Action> {
    const missing = findMissing(listed, asked);
    return (missing.length > 0 ? this.findElsewhere(missing) : of([])).pipe(
      map((found) => TaskActions.tasksLoaded(toLoaded(listed, asked, missing, found))),
    );
  }

  /** A page of what the user has finished. */
  loadCompleted(count: number, after?: string | null): Observable<Action> {
    return this.noteHeld(this.backend.getCompletedTasks(count, after)).pipe(
      switchMap(({ answer: page, asked }) => {
        const missing = after ? [] : findMissingFinished(page, asked);
        return (missing.length > 0 ? this.findReopened(missing) : of([])).pipe(
          map((found) =>
            TaskActions.tasksCompletedLoaded({
              ...toLoaded(page.tasks, asked, missing, found),
              cursor: page.after,
              hasMore: page.hasMore,
            }),
          ),
        );
      }),
    );
  }

  /** Those that the user has to do again. */
  private findReopened(missing: Task[]): Observable<Task[]> {
    return this.backend.getTasks().pipe(
      map((tasks) => tasks.filter(({ id }) => missing.some((task) => id === task.id))),
      orUnchanged(missing),
    );
  }

  /** Some are still to be created, others were finished meanwhile, maybe on another device. */
  private findElsewhere(missing: Task[]): Observable<Task[]> {
    const isMineMissing = missing.some(({ pending, distributed }) => !pending && !distributed);
    const finished$ = this.backend.getCompletedTasks(FINISHED_COUNT).pipe(
      map(({ tasks }) => tasks),
      orUnchanged(missing),
    );
    return forkJoin([this.listUnsent(), isMineMissing ? finished$ : of([])]).pipe(
      map(([unsent, finished]) => {
        const unsentIds = new Set(unsent.map(({ clientMessageId }) => clientMessageId));
        return [
          ...missing.filter(({ id, pending }) => pending && unsentIds.has(id)),
          ...finished.filter((task) => missing.some(({ id, pending }) => !pending && id === task.id)),
        ];
      }),
    );
  }

  private listUnsent(): Promise<SubmittedTask[]> {
    return this.writes.listUnsent(TaskActions.addPendingTaskDistributed, TaskActions.addPendingTaskOwn);
  }

  /** Notes at each try which tasks are held. */
  private noteHeld<Answer>(request: Observable<Answer>): Observable<Loaded<Answer>> {
    return defer(() => {
      const asked = note(this.tasks());
      return request.pipe(map((answer) => ({ answer, asked })));
    });
  }
}

function findMissing(listed: Task[], asked: Asked<Task>): Task[] {
  const listedIds = new Set(listed.map(({ id }) => id));
  return Object.values(asked).filter(
    (task): task is Task =>
      !!task?.id && !listedIds.has(task.id) && (task.distributed || task.taskStatus !== 'finished'),
  );
}

/** The first page has all that was finished since its last task was, if it is in that order. */
function findMissingFinished({ tasks, hasMore }: CompletedTasksPage, asked: Asked<Task>): Task[] {
  const listedIds = new Set(tasks.map(({ id }) => id));
  const times = tasks.map(timeOf);
  const isInOrder = times.every((time, index) => time <= (times[index - 1] ?? time));
  const since = hasMore ? (isInOrder && times.at(-1)) || Infinity : 0;
  return Object.values(asked).filter(
    (task): task is Task =>
      !!task?.id &&
      !listedIds.has(task.id) &&
      !task.distributed &&
      task.taskStatus === 'finished' &&
      timeOf(task) > since,
  );
}

/** `found` are those of the missing ones that another list has. */
function toLoaded(listed: Task[], asked: Asked<Task>, missing: Task[], found: Task[]): LoadedTasks {
  const tasks = [...listed, ...found];
  const foundIds = new Set(found.map(({ id }) => id));
  return {
    tasks,
    asked,
    goneIds: missing.map(({ id }) => id).filter((id) => !foundIds.has(id)),
    requestUserIds: tasks.map(({ authorId }) => authorId),
  };
}

/** If nothing can be learnt of tasks, they stay as they are. */
const orUnchanged = (tasks: Task[]): MonoTypeOperatorFunction<Task[]> =>
  catchError((error: unknown) => {
    reportError(error);
    return of(tasks);
  });

const timeOf = ({ finishedAt }: Partial<Task>) => finishedAt?.getTime() ?? 0;
