import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { isForbidden } from '@kavo/core/http/error-status';
import { loadPatiently, untilAnswered } from '@kavo/core/http/load-patiently';
import { groupIdOfFeedId, isScheduledFeedId, POST_FEED_PAGE_SIZE } from '@kavo/model/posts/post-feed';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  EMPTY,
  filter,
  first,
  groupBy,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  withLatestFrom,
} from 'rxjs';
import { PostFeedActions } from './post-feed.actions';
import { loadBeginning, type PostsPage } from './post-pages';
import { selectPostFeeds } from './post-feeds.reducer';
import { PostsFacade } from './posts.facade';

@Injectable()
export class PostFeedEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(GroupsApiService);
  private readonly posts = inject(PostsFacade);

  /** Within a feed the newest request counts; feeds do not wait for each other. */
  readonly load$ = createEffect(() =>
    this.actions.pipe(
      ofType(PostFeedActions.feedSelected, PostFeedActions.feedLoadMore),
      groupBy(({ feedId }) => feedId),
      mergeMap((ofFeed) => ofFeed.pipe(switchMap(({ feedId }) => this.load(feedId)))),
    ),
  );

  /** Of the feed that was opened last; what one reads there stays where it is. */
  readonly recover$ = createEffect(() =>
    this.actions.pipe(
      ofType(RealTimeActions.socketOpened),
      withLatestFrom(this.actions.pipe(ofType(PostFeedActions.feedSelected))),
      filter(([, { feedId }]) => !isScheduledFeedId(feedId)),
      switchMap(([, { feedId }]) =>
        this.store.select(selectPostFeeds).pipe(
          map((feeds) => feeds[feedId]?.ids ?? []),
          // A first page on its way may have been written before the channel opened.
          first(({ length }) => length > 0),
          switchMap((ids) =>
            loadBeginning(ids, (cursor) => this.requestPage(feedId, cursor).pipe(untilAnswered())),
          ),
          map((beginning) => PostFeedActions.newestPostsLoaded({ feedId, ...beginning })),
          reportAndComplete(),
        ),
      ),
    ),
  );

  /** Only a refusal ends it: the user is not in the group any more. */
  private load(feedId: string): Observable<Action> {
    return this.store.select(selectPostFeeds).pipe(
      take(1),
      mergeMap(({ [feedId]: feed }) => {
        if (!feed) {
          return EMPTY;
        }
        return loadPatiently(
          feed.cursor
            ? this.requestPage(feedId, feed.cursor)
            : loadBeginning(feed.ids, (cursor) => this.requestPage(feedId, cursor)),
          () => null,
        );
      }),
      map((page) =>
        page ? PostFeedActions.feedLoaded({ feedId, ...page }) : PostFeedActions.feedLoadFailing({ feedId }),
      ),
      catchError((error: unknown) => {
        if (isForbidden(error)) {
          return of(PostFeedActions.groupDeleted({ groupId: groupIdOfFeedId(feedId) }));
        }
        reportError(error);
        return of(PostFeedActions.feedLoadFailing({ feedId }));
      }),
    );
  }

  private requestPage(feedId: string, cursor: string | null): Observable<PostsPage> {
    const groupId = groupIdOfFeedId(feedId);
    return isScheduledFeedId(feedId)
      ? this.posts.loadPage(
          this.api.getAllPosts(groupId, POST_FEED_PAGE_SIZE, undefined, cursor, false),
          true,
        )
      : this.posts.loadPage(this.api.getAllPosts(groupId, POST_FEED_PAGE_SIZE, cursor, undefined, true));
  }
}
