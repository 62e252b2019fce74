import { inject, Injectable } from '@angular/core';
import { ContentApiService } from '@kavo/core-api/content/content-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { retryHttp } from '@kavo/core/http/retry-http';
import { fromPostDto } from '@kavo/model/posts/post.mapper';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  catchError,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  tap,
  withLatestFrom,
} from 'rxjs';
import { GroupsFacade } from '../groups/groups.facade';
import { PostFeedActions } from '../posts/post-feed.actions';
import { loadMissedPosts } from '../posts/missed-posts';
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

  readonly loadFeed$ = createEffect(() => this.loadPages(false));
  readonly loadScheduledFeed$ = createEffect(() => this.loadPages(true));

  readonly initHighlights$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(NewsfeedActions.initHighlights),
        switchMap(() => this.apiRequest$({ cursor: null, highlighted: true }).pipe(reportAndComplete())),
      ),
    { dispatch: false },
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
      withLatestFrom(this.store.select(newsfeedFeature.selectNewsfeedState)),
      // A first page on its way brings them anyway.
      filter(
        ([, { loadingStatus, networkCursor, postIds }]) =>
          postIds.length > 0 && (loadingStatus !== 'Loading' || networkCursor !== null),
      ),
      switchMap(([, { postIds }]) =>
        loadMissedPosts(postIds, (cursor = null) =>
          this.apiRequest$({ cursor }).pipe(map((page) => ({ ...page, hasMore: page.status === 'HasMore' }))),
        ).pipe(reportAndComplete()),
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
    const request = scheduled
      ? this.api.getNewsfeed(PAGE_SIZE, undefined, cursor, false, highlighted)
      : this.api.getNewsfeed(PAGE_SIZE, cursor, undefined, true, highlighted);
    return request.pipe(
      retryHttp(),
      map(({ posts: dtos, cursor: next }) => {
        const posts = dtos.map(fromPostDto);
        return {
          posts,
          cursor: (scheduled ? next.after : next.before) ?? null,
          status: next.has_more ? ('HasMore' as const) : ('EndReached' as const),
          requestUserIds: posts.map(({ authorId }) => authorId),
        };
      }),
      tap(({ posts }) => this.posts.upsertManyPosts(posts)),
    );
  }
}
