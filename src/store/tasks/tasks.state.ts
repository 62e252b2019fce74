import { type Task } from '@kavo/model/tasks/task';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { type ChangeUnderWay } from './changes-under-way';

export const TASKS_FEATURE_KEY = 'tasks';

/** What the signed-in user got, handed out or finished, as far as it is loaded. */
export interface TasksState extends EntityState<Task> {
  /** In the order in which the user has made them. */
  changesUnderWay: readonly ChangeUnderWay[];
  /** The server has sent the lists since the page was loaded. */
  isFresh: boolean;
  /** Somebody waits for the lists. */
  isLoading: boolean;
  /** The latest load has failed; another one follows by itself. */
  hasFailed: boolean;
  /** The cached copy has been read. */
  isInitialized: boolean;
  hasMoreCompletedTasks: boolean;
  cursorForCompletedTasks: string | null | undefined;
  isCompletedTasksLoading: boolean;
}

export const tasksAdapter = createEntityAdapter<Task>();

export const initialTasksState: TasksState = tasksAdapter.getInitialState({
  changesUnderWay: [],
  isFresh: false,
  isLoading: true,
  hasFailed: false,
  isInitialized: false,
  hasMoreCompletedTasks: true,
  cursorForCompletedTasks: undefined,
  isCompletedTasksLoading: false,
});
