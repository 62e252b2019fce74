import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { PostFeedScrollPositionService, SCHEDULED_FEED_KEY } from './post-feed-scroll-position.service';
import { postFeedId } from '@kavo/model/posts/post-feed';
import { NewsfeedFacade } from '@kavo/store/newsfeed/newsfeed.facade';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LeavePageDirective } from '@kavo/ui/frame/leave-page.directive';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { PullToRefreshService } from '@kavo/ui/lists/pull-to-refresh.service';
import { filter, map, merge } from 'rxjs';
import { PostFeedComponent } from './post-feed.component';

/** The posts that wait for their time: of one group, or of all that the user leads. */
@Component({
  selector: 'kavo-scheduled-post-feed',
  imports: [
    LeavePageDirective,
    PageComponent,
    PostFeedComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page kavoLeavePage #page="kavoLeavePage" backgroundSetting="bg-ground">
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget (click)="page.leave()" />
        <kavo-top-bar-title-widget>{{ 'POST.SCHEDULE.feed.title' | translate }}</kavo-top-bar-title-widget>
      </kavo-top-bar>
      <kavo-post-feed
        isScheduled
        [isNewsFeed]="!groupId"
        [postIds]="postIds() ?? []"
        [loading]="isLoading() ?? true"
        [hasFailed]="hasFailed()"
        [hasMore]="hasMore() ?? true"
        [scrollPosition]="scrollPosition"
        (loadMore)="loadMore()"
        (refresh)="load()"
        (scrollPositionChange)="storeScrollPosition($event)"
      />
    </kavo-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ScheduledPostFeedComponent {
  private readonly newsfeed = inject(NewsfeedFacade);
  private readonly posts = inject(PostsFacade);
  private readonly positions = inject(PostFeedScrollPositionService);

  protected readonly groupId = inject(ActivatedRoute).snapshot.paramMap.get('groupId');
  private readonly feedId = postFeedId(this.groupId ?? '', true);
  protected readonly scrollPosition = this.positions.getScrollPosition(SCHEDULED_FEED_KEY);

  private readonly groupFeed = toSignal(this.posts.getPostFeedById(this.feedId));
  private readonly ofAllGroups = {
    ids: toSignal(this.newsfeed.scheduledFeed$),
    isLoading: toSignal(this.newsfeed.isScheduledLoading$),
    hasMore: toSignal(this.newsfeed.scheduledHasMore$),
    status: toSignal(this.newsfeed.scheduledLoadingStatus$),
  };
  protected readonly postIds = computed(() => {
    const feed = this.groupFeed();
    return this.groupId ? feed?.ids.slice(0, feed.currentSlice) : this.ofAllGroups.ids();
  });
  protected readonly isLoading = computed(() =>
    this.groupId ? this.groupFeed()?.loading : this.ofAllGroups.isLoading(),
  );
  protected readonly hasMore = computed(() =>
    this.groupId ? this.groupFeed()?.hasMore : this.ofAllGroups.hasMore(),
  );
  protected readonly hasFailed = computed(() =>
    this.groupId ? !!this.groupFeed()?.hasFailed : this.ofAllGroups.status() === 'Failed',
  );

  constructor() {
    if (!this.groupId && this.scrollPosition) {
      this.newsfeed.cachedScheduledFeed();
    } else {
      this.load();
    }
    const pullToRefresh = inject(PullToRefreshService);
    merge(
      this.newsfeed.scheduledLoadingStatus$.pipe(map((status) => status === 'Loading')),
      this.posts.isFeedLoading(this.feedId),
    )
      .pipe(
        filter((isLoading) => !isLoading),
        takeUntilDestroyed(),
      )
      .subscribe(() => pullToRefresh.finish());
  }

  protected load(): void {
    if (this.groupId) {
      this.posts.feedSelected(this.feedId);
    } else {
      this.newsfeed.initScheduledFeed();
    }
  }

  protected loadMore(): void {
    if (this.groupId) {
      this.posts.loadMore(this.feedId);
    } else {
      this.newsfeed.loadScheduledFeedHistory();
    }
  }

  protected storeScrollPosition(index: number): void {
    this.positions.setScrollPosition({ postFeed: SCHEDULED_FEED_KEY, index });
  }
}
