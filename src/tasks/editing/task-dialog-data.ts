import { type Task } from '@kavo/model/tasks/task';
import { type TaskDraft } from '@kavo/store/tasks/task-draft';

export interface CreateTaskDialogData {
  /** What the copy of another task begins with. */
  draftForDuplication?: TaskDraft;
  /** Data URLs of photos that were taken before the app had to start anew. */
  photosToRestore?: readonly string[];
}

export interface EditTaskDialogData {
  taskId: string;
  /** As it was when the dialog was asked for; it may be gone before that is there. */
  task: Task;
  photosToRestore?: readonly string[];
}
