/*
 * Builds the shared comment effects for tasks, with a loader that fetches one page of a task's
 * comments, and adds two of its own. One turns created and deleted comments into changes of the
 * task's comment count, the other answers each request for a translation with a failure. They are
 * functional effects, registered as one object.
 */
import { inject } from '@angular/core';
import { TasksApiService } from '@kavo/core-api/tasks/tasks-api.service';
import { fromTaskCommentDto } from '@kavo/model/comments/comment.mapper';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { distinct, map, merge } from 'rxjs';
import { createCommentsEffects } from '../comments/comments-effects';
import { TaskActions } from '../tasks/task.actions';
import { TaskCommentActions } from './task-comment.actions';
import { taskCommentsFeature } from './task-comments';

const TASK_COMMENTS_PAGE_SIZE = 40;

/**
 * The shared effects are spread first, so a key below would replace one of the same name. In
 * count$, each branch has its own distinct, which remembers ids as long as the effect runs:
 * comment 10, told of by the answer and by the live channel, adds 1 once, and its later deletion
 * still takes 1 away.
 */
export const taskCommentsEffects = {
  ...createCommentsEffects(
    TaskCommentActions,
    taskCommentsFeature,
    fromTaskCommentDto,
    (api = inject(TasksApiService)) =>
      ({ parentId }, after) =>
        api.getTaskComments(parentId, TASK_COMMENTS_PAGE_SIZE, undefined, after),
  ),

  /** Of what is written or deleted here, both the answer and the live channel tell. */
  count$: createEffect(
    (actions = inject(Actions)) =>
      merge(
        actions.pipe(
          ofType(TaskCommentActions.pendingCommentSaved, RealTimeActions.taskCommentCreated),
          map(({ comment }) => comment),
          distinct(({ id }) => id),
          map(({ parentId }) => TaskActions.commentsChanged({ taskId: parentId, added: 1 })),
        ),
        actions.pipe(
          ofType(TaskCommentActions.deleteCommentSuccess, RealTimeActions.taskCommentDeleted),
          map(({ deletedComment }) => deletedComment),
          distinct(({ id }) => id),
          map(({ parentId }) => TaskActions.commentsChanged({ taskId: parentId, added: -1 })),
        ),
      ),
    { functional: true },
  ),

  /** The server translates posts and what stands below them only. */
  refuseTranslation$: createEffect(
    (actions = inject(Actions)) =>
      actions.pipe(
        ofType(TaskCommentActions.translateComment),
        map(({ commentId }) =>
          TaskCommentActions.updateTranslateCommentStatus({ commentId, status: 'FAILURE' }),
        ),
      ),
    { functional: true },
  ),
};
