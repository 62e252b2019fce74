/*
 * Reconciles the cached tasks state with the queue of pending writes before it is used again. The
 * outer function fetches the queue service, and the function it returns does the asynchronous work
 * on the cached state.
 */
import { inject } from '@angular/core';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { buildPendingTask } from '@kavo/model/tasks/task.requests';
import { editUnderWay, removalUnderWay, standingUnderWay } from './changes-under-way';
import { TaskActions } from './task.actions';
import { tasksAdapter, type TasksState } from './tasks.state';

/** The state of the last visit. What is still on its way is known to the queue of pending writes alone. */
export function fromCachedState() {
  // Has to run before the async part: `inject` works only within an injection context, which is
  // gone after an await.
  const writes = inject(OptimisticContentHandlerService);
  return async (cached: TasksState): Promise<TasksState> => {
    const [unsent, edits, standings, removals] = await Promise.all([
      writes.listUnsent(TaskActions.addPendingTaskDistributed, TaskActions.addPendingTaskOwn),
      writes.listUnsent(TaskActions.updateTask),
      writes.listUnsent(TaskActions.updateMyRecipientStatus),
      writes.listUnsent(TaskActions.removeTask),
    ]);
    const unsentIds = new Set(unsent.map(({ clientMessageId }) => clientMessageId));
    // The inner removal runs first. With p1 and p2 cached as pending and p2 and p3 in the queue,
    // p1 goes, p2 stays as cached, since `addMany` does not replace what is there, and p3 is built
    // anew. `changesUnderWay` is replaced, not extended, and leaves out changes that only mark a
    // task as seen.
    return tasksAdapter.addMany(
      unsent.map(({ task, clientMessageId, authorId, distributed }) =>
        buildPendingTask(task, clientMessageId, authorId, distributed),
      ),
      tasksAdapter.removeMany(({ id, pending }) => !!pending && !unsentIds.has(id), {
        ...cached,
        changesUnderWay: [
          ...edits.map(editUnderWay),
          ...standings
            .filter(({ isOnlySeen }) => !isOnlySeen)
            .map((change) => standingUnderWay(change, cached.entities[change.taskId])),
          ...removals.map(removalUnderWay),
        ],
      }),
    );
  };
}
