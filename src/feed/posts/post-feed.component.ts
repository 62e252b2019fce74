import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationService, NEWSFEED_ROUTE_NAME } from '@kavo/core/navigation/navigation.service';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { PostFeedScrollPositionService } from './post-feed-scroll-position.service';
import { providePostSeenDebounceTime } from '@kavo/store/post-seen/post-seen.facade';
import { PostsSelectors } from '@kavo/store/posts/posts.selectors';
import { Store } from '@ngrx/store';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { InfoBannerComponent } from '@kavo/ui/feedback/info-banner.component';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { InitDeferLoadDirective } from '@kavo/ui/lists/init-defer-load.directive';
import { PullToRefreshDirective } from '@kavo/ui/lists/pull-to-refresh.directive';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { type PlaceholderPicture } from '@kavo/ui/placeholders/placeholder-drawing.component';
import { PlaceholderPictureComponent } from '@kavo/ui/placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { estimatePostHeight } from './estimate-post-height';
import { type NewsHighlight, PostHighlightsComponent } from './post-highlights.component';
import { PostComponent } from './post.component';

/** How long a title must be in view before its post counts as seen. */
const READING_TIME = 4000;

const placeholders: Record<'bookmarks' | 'newsfeed' | 'scheduled' | 'groups', [PlaceholderPicture, TextKey]> =
  {
    bookmarks: ['savedPosts', 'kavoWeb.posts.bookmarksPlaceholderDescription'],
    newsfeed: ['posts', 'POST.placeholder'],
    scheduled: ['scheduledPosts', 'POST.placeholderScheduledPosts'],
    groups: ['posts', 'POST.placeholderGroups'],
  };

/** The scrolling list behind every page of posts. What a page projects stands above the first one. */
@Component({
  selector: 'kavo-post-feed',
  imports: [
    ContentComponent,
    InfoBannerComponent,
    InitDeferLoadDirective,
    LoadFailedComponent,
    PlaceholderPictureComponent,
    PostComponent,
    PostHighlightsComponent,
    PullToRefreshDirective,
    SpinnerComponent,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
    VirtualListComponent,
  ],
  providers: [providePostSeenDebounceTime(READING_TIME)],
  templateUrl: './post-feed.component.html',
  styleUrl: './post-feed.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostFeedComponent {
  /** Whether posts of many groups stand together. */
  readonly isNewsFeed = input(false, { transform: booleanAttribute });
  readonly showPostsInNewsfeed = input(true);
  readonly isScheduled = input(false, { transform: booleanAttribute });
  readonly isBookmarks = input(false, { transform: booleanAttribute });
  readonly postIds = input<readonly string[] | null>([]);
  readonly loading = input<boolean | null>(true);
  readonly hasFailed = input(false);
  readonly hasMore = input<boolean | null>(true);
  /** Whether the reader can do what an empty list asks for. */
  readonly canBegin = input(true);
  readonly postHighlightsEnabled = input(false);
  readonly highlights = input<readonly NewsHighlight[]>();
  readonly highlightPosition = input<string>();
  /** Of the post at which the list opens. */
  readonly scrollPosition = input<number>();

  readonly loadMore = output();
  readonly refresh = output();
  /** The reader leaves the list for this post. */
  readonly scrollPositionChange = output<number>();
  readonly highlightPositionChanged = output<string>();

  private readonly posts = inject(Store).selectSignal(PostsSelectors.selectEntities);
  private readonly positions = inject(PostFeedScrollPositionService);
  private readonly content = viewChild.required(ContentComponent);
  private readonly list = viewChild(VirtualListComponent);

  /** Those that are being deleted keep their places, for the server may refuse that. */
  protected readonly shownIds = computed(() => this.postIds()?.filter((id) => !this.posts()[id]?.deleted), {
    equal: deepEqual,
  });
  /** Whether the next page was asked for last, not the first one. */
  protected readonly awaitsMore = signal(false);
  /** Unknown until the list has its place. */
  protected readonly firstInView = signal<number | undefined>(undefined);
  protected lastInView = 0;
  /** The end came into view while a page was on its way: the list tells of it once, and nothing more could be asked for. */
  private isEndMissed = false;
  /** Whether nothing is lost to the reader when the list begins anew. */
  readonly isAtStart = computed(() => !(this.firstInView() ?? this.scrollPosition()));

  protected readonly estimate = (postId: string, width: number) =>
    // Once drawn, a post tells its height itself: a reaction to one need not arrange them all.
    estimatePostHeight(untracked(this.posts)[postId], width);

  constructor() {
    inject(NavigationService)
      .getScrollableRouteName(NEWSFEED_ROUTE_NAME)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.isNewsFeed() && this.list()?.scrollToTop());

    effect(() => {
      if (!this.loading() && !this.hasFailed()) {
        untracked(() => {
          if (this.isEndMissed && this.lastInView + 1 === this.shownIds()?.length) {
            this.onEnd();
          }
        });
      }
    });

    afterNextRender(() => {
      const index = this.scrollPosition();
      if (index) {
        // Others may have come in above the post since.
        const now = this.shownIds()?.indexOf(this.positions.postId ?? '') ?? -1;
        this.list()?.scrollToIndex(now < 0 ? index : now);
      }
    });
  }

  resetScrollPosition(): void {
    this.content().element.scrollTop = 0;
  }

  protected placeholder(): [PlaceholderPicture, TextKey] {
    const kind = this.isBookmarks()
      ? 'bookmarks'
      : this.isScheduled()
        ? 'scheduled'
        : this.isNewsFeed()
          ? 'newsfeed'
          : 'groups';
    const [picture, text] = placeholders[kind];
    return [picture, this.canBegin() ? text : 'INBOX.noMessage'];
  }

  protected leaveFor(postId: string, index: number): void {
    this.positions.postId = postId;
    this.scrollPositionChange.emit(index);
  }

  protected onRefresh(): void {
    this.awaitsMore.set(false);
    this.refresh.emit();
  }

  protected onMore(): void {
    this.awaitsMore.set(true);
    this.loadMore.emit();
  }

  protected onEnd(): void {
    this.isEndMissed = !!this.loading();
    if (this.hasMore() && this.loading()) {
      // Should that fail, it is told here, where the reader is.
      this.awaitsMore.set(true);
    } else if (this.hasMore()) {
      this.onMore();
    }
  }
}
