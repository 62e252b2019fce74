import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { loadPatiently } from '@kavo/core/http/load-patiently';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { type Asked, note } from '@kavo/model/answers';
import { type Task } from '@kavo/model/tasks/task';
import { type Action, Store } from '@ngrx/store';
import { catchError, defer, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { type SubmittedTask } from './task-creation.actions';
import { TaskActions } from './task.actions';
import { TasksBackendService } from './tasks-backend.service';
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
      map((found) => {
        const foundIds = new Set(found.map(({ id }) => id));
        const goneIds = missing.map(({ id }) => id).filter((id) => !foundIds.has(id));
        const tasks = [...listed, ...found];
        return TaskActions.tasksLoaded({ tasks, asked, goneIds, requestUserIds: authorsOf(tasks) });
      }),
    );
  }

  /** Some are still to be created, others were finished meanwhile, maybe on another device. */
  private findElsewhere(missing: Task[]): Observable<Task[]> {
    const isMineMissing = missing.some(({ pending, distributed }) => !pending && !distributed);
    const finished$ = this.backend.getCompletedTasks(FINISHED_COUNT).pipe(
      map(({ tasks }) => tasks),
      catchError((error: unknown) => {
        reportError(error);
        // Nothing is known of them, so they stay as they are.
        return of(missing);
      }),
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
  noteHeld<Answer>(request: Observable<Answer>): Observable<Loaded<Answer>> {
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

const authorsOf = (tasks: Task[]) => tasks.map(({ authorId }) => authorId);
