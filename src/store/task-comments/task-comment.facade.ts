/*
 * Ties the shared comment thread logic to tasks by giving the base class the actions, the slice,
 * the builder of pending comments and the API calls that fit them. In a task comment, parentId is
 * the id of the task.
 */
import { inject, Injectable } from '@angular/core';
import { type ReactingUsers } from '@kavo/core-api/request/list-queries';
import { TasksApiService } from '@kavo/core-api/tasks/tasks-api.service';
import { type Comment } from '@kavo/model/comments/comment';
import { pendingTaskComment } from '@kavo/model/comments/pending-comment';
import { ThreadFacade } from '../comments/thread.facade';
import { TaskFacade } from '../tasks/task.facade';
import { TaskCommentActions } from './task-comment.actions';
import { taskCommentsFeature } from './task-comments';

/** The comments on the task whose page is open. */
@Injectable({ providedIn: 'root' })
export class TaskCommentFacade extends ThreadFacade {
  private readonly api = inject(TasksApiService);
  protected readonly actions = TaskCommentActions;
  protected readonly feature = taskCommentsFeature;
  protected readonly buildPending = pendingTaskComment;

  /**
   * The result of injecting TaskFacade is dropped; the call is there so that TaskFacade exists as
   * soon as this facade does.
   */
  constructor() {
    super();
    // The slice comes with that of the tasks.
    inject(TaskFacade);
  }

  /**
   * A comment with parentId 'task' and id '2' becomes { taskId: 'task', commentId: '2' }, the pair
   * that the writes send to the API.
   */
  protected addressOf({ parentId, id }: Comment) {
    return { taskId: parentId, commentId: id };
  }

  protected getReactingUsers({ parentId, id }: Comment, ...query: ReactingUsers) {
    return this.api.getCommentReactions1(parentId, id, ...query);
  }
}
