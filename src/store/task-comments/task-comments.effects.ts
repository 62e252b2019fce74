import { inject } from '@angular/core';
import { TasksApiService } from '@kavo/core-api/tasks/tasks-api.service';
import { fromTaskCommentDto } from '@kavo/model/comments/comment.mapper';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { map } from 'rxjs';
import { createCommentsEffects } from '../comments/comments-effects';
import { TaskCommentActions } from './task-comment.actions';
import { taskCommentsFeature } from './task-comments';

const TASK_COMMENTS_PAGE_SIZE = 40;

export const taskCommentsEffects = {
  ...createCommentsEffects(
    TaskCommentActions,
    taskCommentsFeature,
    fromTaskCommentDto,
    (api = inject(TasksApiService)) =>
      ({ parentId }, after) =>
        api.getTaskComments(parentId, TASK_COMMENTS_PAGE_SIZE, undefined, after),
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
