import { inject, Injectable } from '@angular/core';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { Store } from '@ngrx/store';
import { combineLatest, map, take } from 'rxjs';
import { NewsfeedActions, ScheduledNewsfeedActions } from './newsfeed.actions';
import { newsfeedFeature, scheduledNewsfeedFeature } from './newsfeed.reducer';

/** The news of all groups and, for those who lead one, what is to appear there later. */
@Injectable({ providedIn: 'root' })
export class NewsfeedFacade {
  private readonly store = inject(Store);
  private readonly runtimeConfig = inject(RuntimeConfigService);

  readonly feed$ = this.store.select(newsfeedFeature.selectPostIds);
  readonly loadingStatus$ = this.store.select(newsfeedFeature.selectLoadingStatus);
  readonly historyStatus$ = this.store.select(newsfeedFeature.selectHistoryStatus);
  readonly isOutdated$ = this.store.select(newsfeedFeature.selectIsOutdated);
  readonly isLoading$ = this.isLoading(newsfeedFeature);
  readonly hasMore$ = this.historyStatus$.pipe(map((status) => status === 'HasMore'));

  readonly scheduledFeed$ = this.store.select(scheduledNewsfeedFeature.selectPostIds);
  readonly scheduledPostsCount$ = this.store.select(scheduledNewsfeedFeature.selectCount);
  readonly scheduledLoadingStatus$ = this.store.select(scheduledNewsfeedFeature.selectLoadingStatus);
  readonly isScheduledLoaded$ = this.scheduledLoadingStatus$.pipe(map((status) => status === 'Loaded'));
  readonly scheduledHistoryStatus$ = this.store.select(scheduledNewsfeedFeature.selectHistoryStatus);
  readonly isScheduledLoading$ = this.isLoading(scheduledNewsfeedFeature);
  readonly scheduledHasMore$ = this.scheduledHistoryStatus$.pipe(map((status) => status === 'HasMore'));

  readonly highlightsPosition = this.store.select(newsfeedFeature.selectHighlightScrollPosition);

  cachedFeed(): void {
    this.store.dispatch(NewsfeedActions.cachedFeed());
  }

  initFeed(): void {
    this.store.dispatch(NewsfeedActions.initFeed());
  }

  initHighlights(): void {
    if (this.runtimeConfig.postHighlightsEnabled) {
      this.store.dispatch(NewsfeedActions.initHighlights());
    }
  }

  loadFeedHistory(): void {
    this.loadHistory(newsfeedFeature, NewsfeedActions);
  }

  cachedScheduledFeed(): void {
    this.store.dispatch(ScheduledNewsfeedActions.cachedFeed());
  }

  initScheduledFeed(): void {
    this.store.dispatch(ScheduledNewsfeedActions.initFeed());
  }

  loadScheduledFeedHistory(): void {
    this.loadHistory(scheduledNewsfeedFeature, ScheduledNewsfeedActions);
  }

  setHighlightsPosition(postId: string): void {
    this.store.dispatch(NewsfeedActions.highlightPositionChanged({ postId }));
  }

  /** After a failure the next scroll to the end is another try; while a request runs it changes nothing. */
  private loadHistory(
    { selectLoadingStatus }: Pick<typeof newsfeedFeature, 'selectLoadingStatus'>,
    { loadFeedHistory }: typeof ScheduledNewsfeedActions,
  ): void {
    this.store
      .select(selectLoadingStatus)
      .pipe(take(1))
      .subscribe((status) => {
        if (status !== 'Loading') {
          this.store.dispatch(loadFeedHistory());
        }
      });
  }

  private isLoading(feature: Pick<typeof newsfeedFeature, 'selectLoadingStatus' | 'selectHistoryStatus'>) {
    return combineLatest([
      this.store.select(feature.selectLoadingStatus),
      this.store.select(feature.selectHistoryStatus),
    ]).pipe(map(([loading, history]) => loading === 'Loading' && history !== 'EndReached'));
  }
}
