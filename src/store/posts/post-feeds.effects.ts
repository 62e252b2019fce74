import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { groupIdOfFeedId, isScheduledFeedId, POST_FEED_PAGE_SIZE } from '@kavo/model/posts/post-feed';
import { fromPostDto } from '@kavo/model/posts/post.mapper';
import { retryWithPolicy } from '@kavo/platform/requests/retry-with-policy';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  EMPTY,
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
import { loadMissedPosts, type PostsPage } from './missed-posts';
import { PostFeedActions } from './post-feed.actions';
import { selectPostFeeds } from './post-feeds.reducer';
import { PostsFacade } from './posts.facade';

const isForbidden = (error: unknown) => error instanceof HttpErrorResponse && error.status === 403;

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
      mergeMap((ofFeed) => ofFeed.pipe(switchMap(({ feedId }) => this.loadPage(feedId)))),
    ),
  );

  /** Of the feed that was opened last; what one reads there stays where it is. */
  readonly recover$ = createEffect(() =>
    this.actions.pipe(
      ofType(RealTimeActions.socketOpened),
      withLatestFrom(this.actions.pipe(ofType(PostFeedActions.feedSelected))),
      switchMap(([, { feedId }]) =>
        this.store.select(selectPostFeeds).pipe(
          map((feeds) => feeds[feedId]),
          // A first page on its way may have been written before the channel opened.
          first((feed) => !feed?.loading || !!feed.cursor),
          switchMap((feed) =>
            !feed?.ids.length || isScheduledFeedId(feedId)
              ? EMPTY
              : loadMissedPosts(feed.ids, (cursor) => this.requestPostFeed(feedId, cursor)),
          ),
          map((missed) =>
            PostFeedActions.newestPostsLoaded({
              feedId,
              ...missed,
              requestUserIds: missed.posts.map(({ authorId }) => authorId),
            }),
          ),
          reportAndComplete(),
        ),
      ),
    ),
  );

  private loadPage(feedId: string): Observable<Action> {
    return this.store.select(selectPostFeeds).pipe(
      take(1),
      switchMap((feeds) => (feeds[feedId] ? this.requestPostFeed(feedId, feeds[feedId].cursor) : EMPTY)),
      map(({ posts, cursor, hasMore }) =>
        PostFeedActions.feedLoaded({
          feedId,
          posts,
          nextCursor: cursor,
          hasMore,
          requestUserIds: posts.map(({ authorId }) => authorId),
        }),
      ),
      catchError(() => of(PostFeedActions.groupDeleted({ groupId: groupIdOfFeedId(feedId) }))),
    );
  }

  /** Only a refusal ends it: the user is not in the group any more. */
  private requestPostFeed(feedId: string, cursor?: string | null): Observable<PostsPage> {
    const groupId = groupIdOfFeedId(feedId);
    const isScheduled = isScheduledFeedId(feedId);
    const askedAt = performance.now();
    const request = isScheduled
      ? this.api.getAllPosts(groupId, POST_FEED_PAGE_SIZE, undefined, cursor, false)
      : this.api.getAllPosts(groupId, POST_FEED_PAGE_SIZE, cursor, undefined, true);
    return request.pipe(
      retryWithPolicy({ abortCondition: isForbidden }),
      map(({ posts, cursor: next }) => ({
        posts: this.posts.upsertManyPosts(posts.map(fromPostDto), askedAt),
        cursor: isScheduled ? next.after : next.before,
        hasMore: next.has_more,
      })),
    );
  }
}
