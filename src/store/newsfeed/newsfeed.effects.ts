import { inject, Injectable } from '@angular/core';
import { ContentApiService } from '@kavo/core-api/content/content-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { retryHttp } from '@kavo/core/http/retry-http';
import { fromPostDto } from '@kavo/model/posts/post.mapper';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  catchError,
  filter,
  first,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import { GroupsFacade } from '../groups/groups.facade';
import { PostFeedActions } from '../posts/post-feed.actions';
import { loadMissedPosts } from '../posts/missed-posts';
import { PostsActions } from '../posts/posts.actions';
import { PostsFacade } from '../posts/posts.facade';
import { NewsfeedActions, type NewsfeedPage, ScheduledNewsfeedActions } from './newsfeed.actions';
import { newsfeedFeature, scheduledNewsfeedFeature } from './newsfeed.reducer';

const PAGE_SIZE = 20;

interface PageRequest {
  cursor: string | null;
  scheduled?: boolean;
  highlighted?: boolean;
}

@Injectable()
export class NewsfeedEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(ContentApiService);
  private readonly posts = inject(PostsFacade);
  private readonly groups = inject(GroupsFacade);
  private readonly runtimeConfig = inject(RuntimeConfigService);

  readonly loadFeed$ = createEffect(() => this.loadPages(false));
  readonly loadScheduledFeed$ = createEffect(() => this.loadPages(true));

  readonly initHighlights$ = createEffect(() =>
    this.actions.pipe(
      ofType(NewsfeedActions.initHighlights),
      switchMap(() => this.apiRequest$({ cursor: null, highlighted: true }).pipe(reportAndComplete())),
      filter(({ status }) => status === 'EndReached'),
      map(({ posts }) => PostsActions.highlightsLoaded({ postIds: posts.map(({ id }) => id) })),
    ),
  );

  /** Some of the planned posts may have been published, and highlights been chosen, while the live channel was lost. */
  readonly recoverOthers$ = createEffect(() =>
    inject(RealTimeFacade)
      .getSocketReopened()
      .pipe(
        withLatestFrom(
          this.store.select(newsfeedFeature.selectPostIds),
          this.store.select(scheduledNewsfeedFeature.selectPostIds),
        ),
        switchMap(([, newsIds, scheduledIds]) => [
          ...(newsIds.length > 0 && this.runtimeConfig.postHighlightsEnabled
            ? [NewsfeedActions.initHighlights()]
            : []),
          ...(scheduledIds.length > 0 ? [ScheduledNewsfeedActions.initFeed()] : []),
        ]),
      ),
  );

  readonly newPostCreated$ = createEffect(() =>
    this.actions.pipe(
      ofType(RealTimeActions.postCreated, PostFeedActions.postCreated),
      mergeMap(({ post }) =>
        this.groups.getShowPostsInNewsfeed(post.groupId).pipe(
          filter(Boolean),
          take(1),
          map(() => NewsfeedActions.addPostToNewsfeed({ post })),
        ),
      ),
    ),
  );

  /** A post that waits for its time joins the others at the place that the server gives it. */
  readonly postScheduled$ = createEffect(() =>
    this.actions.pipe(
      ofType(PostFeedActions.postCreated, PostFeedActions.postUpdated, RealTimeActions.postCreated),
      withLatestFrom(this.store.select(scheduledNewsfeedFeature.selectPostIds)),
      filter(([{ post }, scheduledIds]) => !post.published || scheduledIds.includes(post.id)),
      map(() => ScheduledNewsfeedActions.initFeed()),
    ),
  );

  /**
   * Nobody tells what happens while the live channel is closed, which it is at first too: it waits for the first screen.
   * What one reads stays where it is, so only posts above it are added.
   */
  readonly recover$ = createEffect(() =>
    this.actions.pipe(
      ofType(RealTimeActions.socketOpened),
      switchMap(() =>
        this.store.select(newsfeedFeature.selectNewsfeedState).pipe(
          // A first page on its way may have been written before the channel opened; one that is asked for later was not.
          first(({ loadingStatus, networkCursor }) => loadingStatus !== 'Loading' || networkCursor !== null),
          filter(({ postIds }) => postIds.length > 0),
          switchMap(({ postIds }) =>
            loadMissedPosts(postIds, (cursor = null) =>
              this.apiRequest$({ cursor }).pipe(
                map((page) => ({ ...page, hasMore: page.status === 'HasMore' })),
              ),
            ),
          ),
          takeUntil(this.actions.pipe(ofType(NewsfeedActions.initFeed))),
          reportAndComplete(),
        ),
      ),
      map((missed) =>
        NewsfeedActions.newestPostsLoaded({
          ...missed,
          requestUserIds: missed.posts.map(({ authorId }) => authorId),
        }),
      ),
    ),
  );

  private loadPages(scheduled: boolean) {
    const actions = scheduled ? ScheduledNewsfeedActions : NewsfeedActions;
    const feature = scheduled ? scheduledNewsfeedFeature : newsfeedFeature;
    return this.actions.pipe(
      ofType(actions.initFeed, actions.loadFeedHistory),
      withLatestFrom(this.store.select(feature.selectNetworkCursor)),
      switchMap(([, cursor]) =>
        this.apiRequest$({ cursor, scheduled }).pipe(
          map((page) => actions.feedLoadedFromNetwork(page)),
          catchError((error: unknown) => {
            reportError(error);
            return of(actions.loadFailed());
          }),
        ),
      ),
    );
  }

  private apiRequest$({ cursor, scheduled = false, highlighted }: PageRequest): Observable<NewsfeedPage> {
    const askedAt = performance.now();
    const request = scheduled
      ? this.api.getNewsfeed(PAGE_SIZE, undefined, cursor, false, highlighted)
      : this.api.getNewsfeed(PAGE_SIZE, cursor, undefined, true, highlighted);
    return request.pipe(
      retryHttp(),
      map(({ posts: dtos, cursor: next }) => {
        const posts = this.posts.upsertManyPosts(dtos.map(fromPostDto), askedAt);
        return {
          posts,
          cursor: (scheduled ? next.after : next.before) ?? null,
          status: next.has_more ? ('HasMore' as const) : ('EndReached' as const),
          requestUserIds: posts.map(({ authorId }) => authorId),
        };
      }),
    );
  }
}
