import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { loadPatiently } from '@kavo/core/http/load-patiently';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Asked, note } from '@kavo/model/answers';
import { type ThreadComment } from '@kavo/model/comments/comment-thread';
import { fromPostCommentDto } from '@kavo/model/comments/comment.mapper';
import { readAll } from '@kavo/model/read-all';
import { exhaustMapLast } from '@kavo/platform/streams/exhaust-map-last';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  defer,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  startWith,
  switchMap,
  tap,
} from 'rxjs';
import { pollTranslation } from '../translations/poll-translation';
import { CommentsActions } from './comments.actions';
import { commentsFeature, type PostAddress, selectHeldPost } from './comments.reducer';

const ALL = 1000;

@Injectable()
export class CommentsEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(GroupsApiService);
  private readonly snackbars = inject(SnackbarService);
  private readonly writes = inject(OptimisticContentHandlerService);
  private readonly thread = this.store.selectSignal(commentsFeature.selectComments);

  /** The live channel does not tell what happened before it opened. */
  readonly loadComments$ = createEffect(() =>
    this.store.select(selectHeldPost).pipe(
      switchMap((post) =>
        post
          ? this.store.select(commentsFeature.selectLoading).pipe(
              filter(Boolean),
              switchMap(() =>
                this.actions.pipe(
                  ofType(RealTimeActions.socketOpened),
                  startWith(undefined),
                  exhaustMapLast(() => this.loadThread(post)),
                ),
              ),
            )
          : [],
      ),
    ),
  );

  /** The server does not know of them yet. */
  readonly findUnsent$ = createEffect(() =>
    this.store.select(commentsFeature.selectPostId).pipe(
      filter(Boolean),
      switchMap(async (postId) => {
        const unsent = await this.writes.listUnsent(CommentsActions.addPendingComment);
        return CommentsActions.unsentCommentsFound({
          postId,
          comments: unsent.map(({ comment }) => comment).filter(({ parentId }) => parentId === postId),
        });
      }),
    ),
  );

  readonly translate$ = createEffect(() =>
    this.actions.pipe(
      ofType(CommentsActions.translateComment),
      mergeMap(({ groupId, postId, commentId, language }) =>
        pollTranslation(() =>
          this.api.getCommentTranslation(
            groupId,
            postId,
            commentId,
            { target_language: language },
            'response',
          ),
        ).pipe(
          map(({ translated_body: body = '' }) =>
            CommentsActions.translateCommentComplete({ commentId, body, language }),
          ),
          catchError(() => {
            this.snackbars.dispatchError('POST.translation.failed', { withTranslation: true });
            return of(CommentsActions.updateTranslateCommentStatus({ commentId, status: 'FAILURE' }));
          }),
        ),
      ),
    ),
  );

  readonly sayRefused$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(
          CommentsActions.pendingCommentDeleted,
          CommentsActions.commentDeletedFailure,
          CommentsActions.actorAddedReactionFailure,
          CommentsActions.actorRemovedReactionFailure,
        ),
        tap((action) =>
          this.snackbars.dispatchError(
            'error' in action && isForbidden(action.error) ? 'COMMENT.error.403' : 'COMMENT.error.default',
            { withTranslation: true },
          ),
        ),
      ),
    { dispatch: false },
  );

  private loadThread({ groupId, postId }: PostAddress): Observable<Action> {
    const failed = () => CommentsActions.commentsFailed({ postId });
    const request = defer(() => {
      const asked = this.note();
      return this.api.getPostComments(groupId, postId, ALL).pipe(
        map(({ comments: dtos }) => {
          const comments = readAll(dtos, fromPostCommentDto);
          const requestUserIds = comments.map(({ authorId }) => authorId);
          return CommentsActions.commentsLoaded({ postId, comments, asked, requestUserIds });
        }),
      );
    });
    return loadPatiently(request, failed).pipe(
      catchError((error: unknown) => {
        // Of a post that is gone its page tells, if it is open at all.
        if (isForbidden(error)) {
          this.snackbars.dispatchError('COMMENT.error.403', { withTranslation: true });
        }
        return of(failed());
      }),
    );
  }

  private note(): Asked<ThreadComment> {
    const taken = this.thread().filter(({ pending }) => !pending);
    return note(Object.fromEntries(taken.map((comment) => [comment.id, comment])), (id) =>
      this.writes.fieldsUnderWay<ThreadComment>(id),
    );
  }
}

const isForbidden = (error: unknown) => error instanceof HttpErrorResponse && error.status === 403;
