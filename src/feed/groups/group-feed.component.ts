import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { GROUP_FEED_KEY, PostFeedScrollPositionService } from '../posts/post-feed-scroll-position.service';
import { type Group } from '@kavo/model/groups/group';
import { postFeedId } from '@kavo/model/posts/post-feed';
import { pageFocus$ } from '@kavo/platform/page/page-focus';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { Layers } from '@kavo/ui/dialogs/layers';
import { PullToRefreshService } from '@kavo/ui/lists/pull-to-refresh.service';
import { filter, switchMap, take } from 'rxjs';
import { PostFeedComponent } from '../posts/post-feed.component';

/** The posts of one group; while somebody looks at them they count as seen. */
@Component({
  selector: 'kavo-group-feed',
  imports: [PostFeedComponent],
  template: `
    <kavo-post-feed
      [showPostsInNewsfeed]="group().showPostsInNewsfeed"
      [postIds]="postIds() ?? null"
      [loading]="feed()?.loading ?? true"
      [hasFailed]="feed()?.hasFailed ?? false"
      [hasMore]="feed()?.hasMore ?? true"
      [canBegin]="!!group().actor?.can?.publish"
      [scrollPosition]="scrollPosition()"
      (loadMore)="posts.loadMore(feedId())"
      (refresh)="posts.feedSelected(feedId())"
      (scrollPositionChange)="storeScrollPosition($event)"
    />
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupFeedComponent {
  readonly group = input.required<Group>();

  protected readonly posts = inject(PostsFacade);
  private readonly groups = inject(GroupsFacade);
  private readonly positions = inject(PostFeedScrollPositionService);

  private readonly groupId = computed(() => this.group().id);
  protected readonly feedId = computed(() => postFeedId(this.groupId()));
  protected readonly feed = toSignal(
    toObservable(this.feedId).pipe(switchMap((feedId) => this.posts.getPostFeedById(feedId))),
  );
  protected readonly postIds = computed(() => {
    const feed = this.feed();
    return feed?.ids.slice(0, feed.currentSlice);
  });
  protected readonly scrollPosition = signal<number | undefined>(undefined);

  constructor() {
    effect(() => {
      const feedId = this.feedId();
      untracked(() => this.loadPosts(feedId));
    });

    const pullToRefresh = inject(PullToRefreshService);
    toObservable(computed(() => this.feed()?.loading))
      .pipe(
        filter((isLoading) => isLoading === false),
        takeUntilDestroyed(),
      )
      .subscribe(() => pullToRefresh.finish());

    const hasFocus = toSignal(pageFocus$, { requireSync: true });
    const { isPageCovered } = inject(Layers);
    const isLookedAt = computed(() => hasFocus() && !isPageCovered() && !this.feed()?.loading);
    // Also when the count comes after the posts, as it does when the page is opened by its address.
    toObservable(computed(() => (isLookedAt() && this.group().unreadCount ? this.postIds()?.[0] : undefined)))
      .pipe(
        filter((id) => id !== undefined),
        switchMap((id) => this.posts.getPostById(id).pipe(take(1))),
        filter((post) => post !== undefined),
        takeUntilDestroyed(),
      )
      .subscribe(({ groupId, sequenceNumber }) => this.groups.markGroupAsSeen(groupId, sequenceNumber));
  }

  protected storeScrollPosition(index: number): void {
    this.positions.setScrollPosition({ postFeed: GROUP_FEED_KEY, index, of: this.groupId() });
  }

  /** Back from one of its posts, the feed is as it was; otherwise it begins with what is new. */
  private loadPosts(feedId: string): void {
    const index = this.positions.getScrollPosition(GROUP_FEED_KEY, this.groupId());
    this.scrollPosition.set(index || undefined);
    if (!index) {
      this.posts.feedSelected(feedId);
    }
  }
}
