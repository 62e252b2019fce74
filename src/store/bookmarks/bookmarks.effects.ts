import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { type PostBookmark } from '@kavo/core-api/users/users.dto';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { retryHttp } from '@kavo/core/http/retry-http';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { fromPostDto } from '@kavo/model/posts/post.mapper';
import { readAll } from '@kavo/model/read-all';
import { readId } from '@kavo/model/read-field';
import { retryServerErrors } from '@kavo/platform/requests/retry-server-errors';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  BehaviorSubject,
  catchError,
  concatMap,
  EMPTY,
  endWith,
  exhaustMap,
  finalize,
  first,
  from,
  groupBy,
  ignoreElements,
  map,
  mergeMap,
  NEVER,
  type Observable,
  of,
  race,
  switchMap,
  take,
  tap,
  timer,
  withLatestFrom,
} from 'rxjs';
import { PostsFacade } from '../posts/posts.facade';
import { type Bookmark, BookmarksActions } from './bookmarks.actions';
import { bookmarksFeature } from './bookmarks.reducer';

const POSTS_AT_ONCE = 4;
const FIRST_SCREEN = 2000;

@Injectable()
export class BookmarksEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly usersApi = inject(UsersApiService);
  private readonly groupsApi = inject(GroupsApiService);
  private readonly posts = inject(PostsFacade);
  private readonly snackbars = inject(SnackbarService);

  private readonly changesUnderWay = new BehaviorSubject(0);

  readonly loadBookmarks$ = createEffect(() =>
    this.actions.pipe(
      ofType(BookmarksActions.bookmarksLoadRequested),
      exhaustMap(() =>
        // A list that was on its way while something was saved may lack it.
        this.changesUnderWay.pipe(
          switchMap((count) => (count ? NEVER : this.usersApi.getPostBookmark().pipe(retryHttp()))),
          take(1),
          map((dtos) =>
            BookmarksActions.bookmarksLoaded({
              bookmarks: readAll(dtos, fromBookmarkDto),
            }),
          ),
          catchError((error: unknown) => {
            reportError(error);
            return of(BookmarksActions.bookmarksLoadFailed());
          }),
        ),
      ),
    ),
  );

  /** Unless they are what the user has opened, the posts of the first screen go before. */
  readonly loadPosts$ = createEffect(() =>
    this.actions.pipe(
      ofType(BookmarksActions.bookmarksLoaded),
      switchMap(({ bookmarks }) =>
        race(
          this.posts.loadingStatus$.pipe(first((status) => status === 'Loaded')),
          this.store.select(bookmarksFeature.selectIsOpen).pipe(first(Boolean)),
          timer(FIRST_SCREEN),
        ).pipe(
          switchMap(() => from(bookmarks)),
          mergeMap((bookmark) => this.loadPost(bookmark), POSTS_AT_ONCE),
          endWith(BookmarksActions.savedPostsLoaded()),
        ),
      ),
    ),
  );

  readonly toggleBookmark$ = createEffect(() =>
    this.actions.pipe(
      ofType(BookmarksActions.bookmarkToggled),
      withLatestFrom(this.store.select(bookmarksFeature.selectEntities)),
      map(([{ postId, groupId }, saved]) =>
        saved[postId]
          ? BookmarksActions.bookmarkRemoved({ postId, groupId })
          : BookmarksActions.bookmarkAdded({ postId, groupId }),
      ),
    ),
  );

  /** The changes of one post are sent one after the other. */
  readonly pushToApi$ = createEffect(() =>
    this.actions.pipe(
      ofType(BookmarksActions.bookmarkAdded, BookmarksActions.bookmarkRemoved),
      groupBy(({ postId }) => postId),
      mergeMap((ofPost) => ofPost.pipe(concatMap((action) => this.push(action)))),
    ),
  );

  private push({ type, postId, groupId }: Bookmark & Action): Observable<Action> {
    const isAdded = type === BookmarksActions.bookmarkAdded.type;
    const request = isAdded
      ? this.usersApi.createPostBookmark({ post_id: postId, group_id: groupId })
      : this.usersApi.deletePostBookmark(postId);
    this.changesUnderWay.next(this.changesUnderWay.value + 1);
    return request.pipe(
      finalize(() => this.changesUnderWay.next(this.changesUnderWay.value - 1)),
      tap(() =>
        this.snackbars.dispatchNeutral(
          isAdded ? 'kavoWeb.posts.bookmarksSavedPost' : 'kavoWeb.posts.bookmarksRemovedPost',
          { withTranslation: true },
        ),
      ),
      ignoreElements(),
      catchError((error: unknown) => {
        reportError(error, { actionType: type });
        this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
        const bookmark = { postId, groupId };
        return of(isAdded ? BookmarksActions.addRefused(bookmark) : BookmarksActions.removeRefused(bookmark));
      }),
    );
  }

  private loadPost({ groupId, postId }: Bookmark): Observable<Action> {
    return this.groupsApi.getPost(groupId, postId).pipe(
      retryServerErrors(),
      tap((dto) => this.posts.postLoaded(fromPostDto(dto))),
      ignoreElements(),
      catchError((error: unknown) => {
        const isGone = error instanceof HttpErrorResponse && [403, 404, 410].includes(error.status);
        return isGone ? of(BookmarksActions.postGone({ postId })) : EMPTY;
      }),
    );
  }
}

const fromBookmarkDto = ({ post_id, group_id }: PostBookmark): Bookmark => ({
  postId: readId(post_id),
  groupId: readId(group_id),
});
