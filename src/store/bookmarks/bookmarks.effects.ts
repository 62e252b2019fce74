import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { type PostBookmark } from '@kavo/core-api/users/users.dto';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { isForbidden, isGone } from '@kavo/core/http/error-status';
import { loadPatiently } from '@kavo/core/http/load-patiently';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { fromPostDto } from '@kavo/model/posts/post.mapper';
import { readAll } from '@kavo/model/read-all';
import { readId } from '@kavo/model/read-field';
import { pageFocus$ } from '@kavo/platform/page/page-focus';
import { retryServerErrors } from '@kavo/platform/requests/retry-server-errors';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  defer,
  EMPTY,
  endWith,
  exhaustMap,
  filter,
  first,
  ignoreElements,
  map,
  mergeMap,
  of,
  race,
  skip,
  switchMap,
  tap,
  throttleTime,
  timer,
  withLatestFrom,
  type Observable,
} from 'rxjs';
import { PostsFacade } from '../posts/posts.facade';
import { PostsSelectors } from '../posts/posts.selectors';
import { type Bookmark, BookmarksActions } from './bookmarks.actions';
import { bookmarksFeature } from './bookmarks.reducer';

const POSTS_AT_ONCE = 4;
const FIRST_SCREEN = 2000;
/** In milliseconds: people look in at this window all day. */
const LOOK_PAUSE = 300_000;

@Injectable()
export class BookmarksEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly usersApi = inject(UsersApiService);
  private readonly groupsApi = inject(GroupsApiService);
  private readonly posts = inject(PostsFacade);
  private readonly snackbars = inject(SnackbarService);

  private readonly writes = inject(OptimisticContentHandlerService);

  private readonly held = this.store.selectSignal(PostsSelectors.selectEntities);
  private readonly ids = this.store.selectSignal(bookmarksFeature.selectIds);
  private readonly isLoading = this.store.selectSignal(bookmarksFeature.selectIsLoading);
  private readonly isInitialized = this.store.selectSignal(bookmarksFeature.selectInitialized);

  readonly loadBookmarks$ = createEffect(() =>
    this.actions.pipe(
      ofType(BookmarksActions.bookmarksLoadRequested),
      switchMap(() => this.loadList()),
    ),
  );

  /** Another tab or device may have saved something while this one was out of sight. */
  readonly lookAgain$ = createEffect(() =>
    pageFocus$.pipe(
      skip(1),
      filter((hasFocus) => hasFocus && this.isInitialized()),
      throttleTime(LOOK_PAUSE),
      exhaustMap(() => this.loadList()),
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
          // Unless somebody waits for all of them, only those that are not there.
          switchMap(() =>
            this.isLoading() ? bookmarks : bookmarks.filter(({ postId }) => !this.held()[postId]),
          ),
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

  readonly sayDone$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(BookmarksActions.addConfirmed, BookmarksActions.removeConfirmed),
        tap(({ type }) =>
          this.snackbars.dispatchNeutral(
            type === BookmarksActions.addConfirmed.type
              ? 'kavoWeb.posts.bookmarksSavedPost'
              : 'kavoWeb.posts.bookmarksRemovedPost',
            { withTranslation: true },
          ),
        ),
      ),
    { dispatch: false },
  );

  readonly sayRefused$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(BookmarksActions.addRefused, BookmarksActions.removeRefused),
        tap(({ type, error }) => {
          reportError(error, { actionType: type });
          this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
        }),
      ),
    { dispatch: false },
  );

  private loadList(): Observable<Action> {
    const request = defer(() =>
      this.writes.listUnsent(BookmarksActions.bookmarkAdded, BookmarksActions.bookmarkRemoved),
    ).pipe(
      switchMap((unsent) => {
        const asked = this.ids() as string[];
        return this.usersApi.getPostBookmark().pipe(
          map((dtos) =>
            BookmarksActions.bookmarksLoaded({
              bookmarks: applyUnsent(readAll(dtos, fromBookmarkDto), unsent),
              asked,
            }),
          ),
        );
      }),
    );
    return loadPatiently(request, BookmarksActions.bookmarksLoadFailed).pipe(
      catchError((error: unknown) => {
        reportError(error);
        return of(BookmarksActions.bookmarksLoadFailed());
      }),
    );
  }

  private loadPost({ groupId, postId }: Bookmark): Observable<Action> {
    return this.groupsApi.getPost(groupId, postId).pipe(
      retryServerErrors(),
      tap((dto) => this.posts.postLoaded(fromPostDto(dto))),
      ignoreElements(),
      catchError((error: unknown) =>
        isGone(error) || isForbidden(error) ? of(BookmarksActions.postGone({ postId })) : EMPTY,
      ),
    );
  }
}

const fromBookmarkDto = ({ post_id, group_id }: PostBookmark): Bookmark => ({
  postId: readId(post_id),
  groupId: readId(group_id),
});

/** The server does not know yet what is still on its way. */
function applyUnsent(bookmarks: readonly Bookmark[], unsent: readonly (Bookmark & Action)[]): Bookmark[] {
  return unsent.reduce<Bookmark[]>(
    (saved, { type, postId, groupId }) => [
      ...saved.filter((each) => each.postId !== postId),
      ...(type === BookmarksActions.bookmarkAdded.type ? [{ postId, groupId }] : []),
    ],
    [...bookmarks],
  );
}
