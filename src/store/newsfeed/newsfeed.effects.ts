import { inject, Injectable } from '@angular/core';
import { ContentApiService } from '@kavo/core-api/content/content-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { loadPatiently, untilAnswered } from '@kavo/core/http/load-patiently';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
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
  tap,
  withLatestFrom,
} from 'rxjs';
import { GroupsFacade } from '../groups/groups.facade';
import { PostFeedActions } from '../posts/post-feed.actions';
import { loadBeginning, type PostsPage } from '../posts/post-pages';
import { PostsFacade } from '../posts/posts.facade';
import { NewsfeedActions, ScheduledNewsfeedActions } from './newsfeed.actions';
import { newsfeedFeature, scheduledNewsfeedFeature } from './newsfeed.reducer';

const PAGE_SIZE = 20;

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

  readonly initHighlights$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(NewsfeedActions.initHighlights),
        switchMap(() => {
          const asked = this.posts.note();
          return this.requestPage(null, true).pipe(
            untilAnswered(),
            filter(({ hasMore }) => !hasMore),
            tap(({ posts }) =>
              this.posts.highlightsLoaded(
                posts.map(({ id }) => id),
                asked,
              ),
            ),
            reportAndComplete(),
          );
        }),
      ),
    { dispatch: false },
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

  readonly groupsChanged$ = createEffect(() =>
    this.groups.showPostsGroupsHasChanged$.pipe(map(() => NewsfeedActions.groupsChanged())),
  );

  /** Those of a group that comes to the news later come with the list, which begins anew then. */
  readonly newPostCreated$ = createEffect(() =>
    this.actions.pipe(
      ofType(RealTimeActions.postCreated, PostFeedActions.postCreated),
      mergeMap(({ post }) =>
        this.groups.getShowPostsInNewsfeed(post.groupId).pipe(
          filter((isShown) => isShown !== undefined),
          take(1),
          filter(Boolean),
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

  /** Nobody tells what happens while the live channel is closed, which it is at first too: it waits for the first screen. */
  readonly recover$ = createEffect(() =>
    this.actions.pipe(
      ofType(RealTimeActions.socketOpened),
      switchMap(() =>
        this.store.select(newsfeedFeature.selectPostIds).pipe(
          // A first page on its way may have been written before the channel opened.
          first(({ length }) => length > 0),
          switchMap((postIds) =>
            loadBeginning(postIds, (cursor) => this.requestPage(cursor).pipe(untilAnswered())),
          ),
          takeUntil(this.actions.pipe(ofType(NewsfeedActions.initFeed))),
          reportAndComplete(),
        ),
      ),
      map((beginning) => NewsfeedActions.newestPostsLoaded(beginning)),
    ),
  );

  private loadPages(isScheduled: boolean): Observable<Action> {
    const actions = isScheduled ? ScheduledNewsfeedActions : NewsfeedActions;
    const feature = isScheduled ? scheduledNewsfeedFeature : newsfeedFeature;
    const request = (cursor: string | null) =>
      isScheduled ? this.requestScheduledPage(cursor) : this.requestPage(cursor);
    return this.actions.pipe(
      ofType(actions.initFeed, actions.loadFeedHistory),
      withLatestFrom(
        this.store.select(feature.selectPostIds),
        this.store.select(feature.selectNetworkCursor),
        this.store.select(feature.selectIsOutdated),
      ),
      switchMap(([{ type }, postIds, cursor, isOutdated]) =>
        loadPatiently(
          type === actions.loadFeedHistory.type && cursor
            ? request(cursor)
            : loadBeginning(postIds, request, isOutdated),
          () => null,
        ).pipe(
          map((page) => (page ? actions.feedLoadedFromNetwork(page) : actions.loadFailed())),
          catchError((error: unknown) => {
            reportError(error);
            return of(actions.loadFailed());
          }),
        ),
      ),
    );
  }

  private requestPage(cursor: string | null, highlighted?: boolean): Observable<PostsPage> {
    return this.posts.loadPage(this.api.getNewsfeed(PAGE_SIZE, cursor, undefined, true, highlighted));
  }

  private requestScheduledPage(cursor: string | null): Observable<PostsPage> {
    return this.posts.loadPage(this.api.getNewsfeed(PAGE_SIZE, undefined, cursor, false), true);
  }
}
