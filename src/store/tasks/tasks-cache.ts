import { inject } from '@angular/core';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { parseDueDate, toDueDateText } from '@kavo/model/tasks/due-date';
import { buildPendingTask } from '@kavo/model/tasks/task.requests';
import { editUnderWay, standingUnderWay } from './changes-under-way';
import { TaskActions } from './task.actions';
import { tasksAdapter, type TasksState } from './tasks.state';

const mapDueDates = (state: TasksState, map: (dueDate: Date) => Date | null): TasksState =>
  tasksAdapter.map((task) => (task.dueDate ? { ...task, dueDate: map(task.dueDate) } : task), state);

/** Due dates are kept as they travel: in another time zone the same moment may be on another day. */
export const toCachedState = (state: TasksState): TasksState =>
  mapDueDates(state, (dueDate) => new Date(toDueDateText(dueDate)));

/** The state of the last visit. What is still on its way is known to the queue of pending writes alone. */
export function fromCachedState() {
  const writes = inject(OptimisticContentHandlerService);
  return async (cached: TasksState): Promise<TasksState> => {
    const [unsent, edits, standings] = await Promise.all([
      writes.listUnsent(TaskActions.addPendingTaskDistributed, TaskActions.addPendingTaskOwn),
      writes.listUnsent(TaskActions.updateTask),
      writes.listUnsent(TaskActions.updateMyRecipientStatus),
    ]);
    const unsentIds = new Set(unsent.map(({ clientMessageId }) => clientMessageId));
    return tasksAdapter.addMany(
      unsent.map(({ task, clientMessageId, authorId, distributed }) =>
        buildPendingTask(task, clientMessageId, authorId, distributed),
      ),
      tasksAdapter.removeMany(({ id, pending }) => !!pending && !unsentIds.has(id), {
        ...mapDueDates(cached, (dueDate) => parseDueDate(dueDate.toISOString())),
        changesUnderWay: [
          ...edits.map(editUnderWay),
          ...standings
            .filter(({ isOnlySeen }) => !isOnlySeen)
            .map((change) => standingUnderWay(change, cached.entities[change.taskId])),
        ],
      }),
    );
  };
}
