import { type Provider } from '@angular/core';
import { provideOptimisticHandler, whenTold } from '@kavo/core/pending-writes/optimistic-handler';
import { TaskChangeActions } from './task-change.actions';
import { type SubmittedTask, TaskCreationActions } from './task-creation.actions';

const {
  addPendingTaskDistributed,
  addPendingTaskOwn,
  taskDistributedAdded,
  ownTaskAdded,
  tasksLoaded,
  pendingTaskRemoved,
} = TaskCreationActions;

/** The queue runs from the start, the tasks come when they are needed. */
export const taskWritesService = {
  load: () => import('./late-tasks').then(({ TaskWritesService }) => TaskWritesService),
};
const subject = ({ taskId }: { taskId: string }) => `task:${taskId}`;

const creation = (
  submitCreator: typeof addPendingTaskDistributed | typeof addPendingTaskOwn,
  added: typeof taskDistributedAdded | typeof ownTaskAdded,
) =>
  provideOptimisticHandler({
    submitCreator,
    subject: ({ clientMessageId }: SubmittedTask) => subject({ taskId: clientMessageId }),
    apiDependency: taskWritesService,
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
  provideOptimisticHandler({
    submitCreator: TaskChangeActions.updateTask,
    subject,
    apiDependency: taskWritesService,
    request: (edit, writes) => writes.updateTask(edit),
    text: ({ changes }) => changes.title,
    onSuccess: (edit, answer) => TaskChangeActions.taskUpdated({ ...edit, ...answer }),
    onFailure: (edit, error) => TaskChangeActions.taskUpdateFailed({ ...edit, error }),
  }),
  provideOptimisticHandler({
    submitCreator: TaskChangeActions.updateMyRecipientStatus,
    subject,
    apiDependency: taskWritesService,
    request: (change, writes) => writes.updateMyStatus(change),
    onSuccess: (change, recipientStatus) =>
      TaskChangeActions.myRecipientStatusUpdated({ ...change, recipientStatus }),
    onFailure: (change, error) => TaskChangeActions.myRecipientStatusRefused({ ...change, error }),
  }),
  provideOptimisticHandler({
    submitCreator: TaskChangeActions.removeTask,
    subject,
    isRemoval: true,
    apiDependency: taskWritesService,
    request: ({ taskId }, { api }) => api.deleteTask(taskId),
    onSuccess: ({ taskId }) => TaskChangeActions.taskRemoved({ taskId }),
    onFailure: (removal, error) => TaskChangeActions.taskRemovalRefused({ ...removal, error }),
  }),
];
