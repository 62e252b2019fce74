import { inject } from '@angular/core';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { buildPendingTask } from '@kavo/model/tasks/task.requests';
import { TaskCreationActions } from './task-creation.actions';
import { tasksAdapter, type TasksState } from './tasks.state';

/** The state of the last visit. Which tasks are still to be created is known to the queue of pending writes alone. */
export function fromCachedState() {
  const writes = inject(OptimisticContentHandlerService);
  return async (cached: TasksState): Promise<TasksState> => {
    const unsent = await writes.listUnsent(
      TaskCreationActions.addPendingTaskDistributed,
      TaskCreationActions.addPendingTaskOwn,
    );
    const unsentIds = new Set(unsent.map(({ clientMessageId }) => clientMessageId));
    return tasksAdapter.addMany(
      unsent.map(({ task, clientMessageId, authorId, distributed }) =>
        buildPendingTask(task, clientMessageId, authorId, distributed),
      ),
      tasksAdapter.removeMany(({ id, pending }) => !!pending && !unsentIds.has(id), cached),
    );
  };
}
