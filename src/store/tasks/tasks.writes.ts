import { inject, Injectable, Injector, type Provider } from '@angular/core';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { provideOptimisticHandler } from '@kavo/core/pending-writes/optimistic-handler';
import { type Task } from '@kavo/model/tasks/task';
import { defer, type Observable, switchMap } from 'rxjs';
import { type SubmittedTask, TaskCreationActions } from './task-creation.actions';

/** The queue runs from the start, the tasks come when they are needed. */
@Injectable({ providedIn: 'root' })
class LateTaskWrites {
  private readonly injector = inject(Injector);

  createTask(submitted: SubmittedTask): Observable<(() => Task) | null> {
    return defer(() => import('./late-tasks')).pipe(
      // Without the code nothing was refused: the write stays stored for the next page.
      reportAndComplete(),
      switchMap(({ TaskWritesService }) => this.injector.get(TaskWritesService).createTask(submitted)),
    );
  }
}

const {
  addPendingTaskDistributed,
  addPendingTaskOwn,
  taskDistributedAdded,
  ownTaskAdded,
  pendingTaskRemoved,
} = TaskCreationActions;

const creation = (
  submitCreator: typeof addPendingTaskDistributed | typeof addPendingTaskOwn,
  added: typeof taskDistributedAdded | typeof ownTaskAdded,
) =>
  provideOptimisticHandler({
    submitCreator,
    apiDependency: LateTaskWrites,
    request: (submitted: SubmittedTask, writes) => writes.createTask(submitted),
    onSuccess: (_, readTask) => added({ task: readTask() }),
    onFailure: (submitted) => pendingTaskRemoved({ pendingTaskId: submitted.clientMessageId, submitted }),
  });

export const taskWrites: Provider[] = [
  creation(addPendingTaskDistributed, taskDistributedAdded),
  creation(addPendingTaskOwn, ownTaskAdded),
];
