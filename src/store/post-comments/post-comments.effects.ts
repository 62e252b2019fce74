import { inject } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { fromPostCommentDto } from '@kavo/model/comments/comment.mapper';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { catchError, map, mergeMap, of } from 'rxjs';
import { createCommentsEffects } from '../comments/comments-effects';
import { pollTranslation } from '../translations/poll-translation';
import { PostCommentActions } from './post-comment.actions';
import { postCommentsFeature } from './post-comments';

const ALL = 1000;

export const postCommentsEffects = {
  ...createCommentsEffects(
    PostCommentActions,
    postCommentsFeature,
    fromPostCommentDto,
    (api = inject(GroupsApiService)) =>
      ({ groupId, parentId }) =>
        // Of a thread that is longer the rest is not shown.
        api.getPostComments(groupId, parentId, ALL).pipe(map(({ comments }) => ({ comments }))),
  ),

  translate$: createEffect(
    (actions = inject(Actions), api = inject(GroupsApiService), snackbars = inject(SnackbarService)) =>
      actions.pipe(
        ofType(PostCommentActions.translateComment),
        mergeMap(({ groupId = '', postId = '', commentId, language }) =>
          pollTranslation(() =>
            api.getCommentTranslation(groupId, postId, commentId, { target_language: language }, 'response'),
          ).pipe(
            map(({ translated_body: body = '' }) =>
              PostCommentActions.translateCommentComplete({ commentId, body, language }),
            ),
            catchError(() => {
              snackbars.dispatchError('POST.translation.failed', { withTranslation: true });
              return of(PostCommentActions.updateTranslateCommentStatus({ commentId, status: 'FAILURE' }));
            }),
          ),
        ),
      ),
    { functional: true },
  ),
};
