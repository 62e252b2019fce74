import { type Provider } from '@angular/core';
import { provideOptimisticHandler, whenTold } from '@kavo/core/pending-writes/optimistic-handler';
import { type SubmittedTask, TaskCreationActions } from './task-creation.actions';

const {
  addPendingTaskDistributed,
  addPendingTaskOwn,
  taskDistributedAdded,
  ownTaskAdded,
  tasksLoaded,
  pendingTaskRemoved,
} = TaskCreationActions;

const creation = (
  submitCreator: typeof addPendingTaskDistributed | typeof addPendingTaskOwn,
  added: typeof taskDistributedAdded | typeof ownTaskAdded,
) =>
  provideOptimisticHandler({
    submitCreator,
    subject: ({ clientMessageId }: SubmittedTask) => `task:${clientMessageId}`,
    // The queue runs from the start, the tasks come when they are needed.
    apiDependency: { load: () => import('./late-tasks').then(({ TaskWritesService }) => TaskWritesService) },
    request: (submitted, writes) => writes.createTask(submitted),
    text: ({ task }) => task.title,
    createdId: (readTask) => readTask().id,
    createdBy: [
      whenTold(tasksLoaded, ({ tasks }) =>
        tasks
          .filter(({ pending }) => !pending)
          .map(({ id, clientContentId }) => ({ id, clientMessageId: clientContentId ?? undefined })),
      ),
    ],
    onSuccess: (_, readTask) => added({ task: readTask() }),
    onFailure: (submitted) => pendingTaskRemoved({ pendingTaskId: submitted.clientMessageId, submitted }),
  });

export const taskWrites: Provider[] = [
  creation(addPendingTaskDistributed, taskDistributedAdded),
  creation(addPendingTaskOwn, ownTaskAdded),
];
