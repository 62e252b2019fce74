import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { fromPostCommentDto } from '@kavo/model/comments/comment.mapper';
import { readAll } from '@kavo/model/read-all';
import { retryWithPolicy } from '@kavo/platform/requests/retry-with-policy';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  distinctUntilChanged,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
  tap,
  withLatestFrom,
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

  readonly loadComments$ = createEffect(() =>
    this.store.select(selectHeldPost).pipe(
      distinctUntilChanged(),
      switchMap((post) => (post ? this.loadThread(post, CommentsActions.commentsLoaded) : [])),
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

  /** Each reopening begins anew, for the former answer may lack what came in before it. */
  readonly loadCommentsForwards$ = createEffect(() =>
    this.actions.pipe(
      ofType(RealTimeActions.socketOpened),
      withLatestFrom(
        this.store.select(commentsFeature.selectLoadingForwards),
        this.store.select(selectHeldPost),
      ),
      switchMap(([, isWanted, post]) =>
        isWanted && post ? this.loadThread(post, CommentsActions.commentsLoadedForwards) : [],
      ),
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

  readonly sayRejected$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(CommentsActions.pendingCommentDeleted),
        tap(() => this.snackbars.dispatchError('COMMENT.error.default', { withTranslation: true })),
      ),
    { dispatch: false },
  );

  private loadThread(
    { groupId, postId }: PostAddress,
    loaded: typeof CommentsActions.commentsLoaded | typeof CommentsActions.commentsLoadedForwards,
  ): Observable<Action> {
    return this.api.getPostComments(groupId, postId, ALL).pipe(
      retryWithPolicy({ startDelay: 1000, maxDelay: 7500, abortCondition: isRefused }),
      map(({ comments: dtos }) => {
        const comments = readAll(dtos, fromPostCommentDto);
        return loaded({ postId, comments, requestUserIds: comments.map(({ authorId }) => authorId) });
      }),
      catchError((error: HttpErrorResponse) => {
        // Of a post that is gone its page tells, if it is open at all.
        if (error.status === 403) {
          this.snackbars.dispatchError('COMMENT.error.403', { withTranslation: true });
        }
        return of(CommentsActions.commentsRefused({ postId }));
      }),
    );
  }
}

const isRefused = (error: unknown) => error instanceof HttpErrorResponse && [403, 404].includes(error.status);
