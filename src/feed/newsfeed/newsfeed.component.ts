import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, NavigationStart, Router, RouterLink } from '@angular/router';
import { NEWS_FEED_KEY, PostFeedScrollPositionService } from '../posts/post-feed-scroll-position.service';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Post } from '@kavo/model/posts/post';
import { pageFocus$ } from '@kavo/platform/page/page-focus';
import { ActivitiesFacade } from '@kavo/store/activities/activities.facade';
import { BookmarksFacade } from '@kavo/store/bookmarks/bookmarks.facade';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { NewsfeedFacade } from '@kavo/store/newsfeed/newsfeed.facade';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { BannerComponent } from '@kavo/ui/feedback/banner.component';
import { CountBadgeComponent } from '@kavo/ui/feedback/count-badge.component';
import { NetworkBannerComponent } from '@kavo/ui/feedback/network-banner.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { PullToRefreshService } from '@kavo/ui/lists/pull-to-refresh.service';
import { FloatingActionButtonComponent } from '@kavo/ui/inputs/floating-action-button.component';
import { FooterNavigationComponent } from '@kavo/ui/navigation/footer-navigation.component';
import {
  combineLatest,
  distinctUntilChanged,
  filter,
  first,
  map,
  merge,
  of,
  switchMap,
  take,
  timer,
  withLatestFrom,
} from 'rxjs';
import { PostEditors } from '../posts/editing/post-editors.service';
import { PostFeedComponent } from '../posts/post-feed.component';
import { ScheduledPostCountItemComponent } from '../posts/scheduled-post-count-item.component';
import { type GroupSelectDialogData } from './group-select.component';

/** In milliseconds: whoever looks for less time has seen nothing. */
const GLANCE = 1000;

const scheduledCountKey = () => `scheduled_posts_${currentActor.id}`;

/** The first screen of the day. */
@Component({
  selector: 'kavo-newsfeed',
  imports: [
    BannerComponent,
    CountBadgeComponent,
    FloatingActionButtonComponent,
    FooterNavigationComponent,
    IconComponent,
    NetworkBannerComponent,
    PageComponent,
    PostFeedComponent,
    RouterLink,
    ScheduledPostCountItemComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  templateUrl: './newsfeed.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NewsfeedPageComponent {
  private readonly router = inject(Router);
  private readonly groups = inject(GroupsFacade);
  private readonly posts = inject(PostsFacade);
  private readonly activities = inject(ActivitiesFacade);
  private readonly dialogs = inject(DialogService);
  private readonly positions = inject(PostFeedScrollPositionService);
  private readonly runtimeConfig = inject(RuntimeConfigService);
  private readonly editors = inject(PostEditors);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly newsfeed = inject(NewsfeedFacade);

  protected readonly scrollPosition = this.positions.getScrollPosition(NEWS_FEED_KEY);
  protected readonly postHighlightsEnabled = this.runtimeConfig.postHighlightsEnabled;
  protected readonly openGroupsEnabled = this.runtimeConfig.openGroupsEnabled;
  protected readonly postIds = toSignal(this.newsfeed.feed$);
  private readonly loadingStatus = toSignal(this.newsfeed.loadingStatus$);
  protected readonly hasFailed = computed(() => this.loadingStatus() === 'Failed');
  protected readonly isLoading = toSignal(this.newsfeed.isLoading$);
  protected readonly hasMore = toSignal(this.newsfeed.hasMore$);
  protected readonly highlightPosition = toSignal(this.newsfeed.highlightsPosition);
  protected readonly hasUnreadActivities = toSignal(this.activities.isUnread);

  protected readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });
  private readonly publishableGroups$ = this.groups
    .getAllGroups()
    .pipe(map((groups) => groups.filter(({ actor }) => actor?.can?.publish)));
  protected readonly publishableGroups = toSignal(this.publishableGroups$, { initialValue: [] });

  private readonly actorIsAdmin$ = this.groups.getAllGroups().pipe(
    map((groups) => groups.some(({ actor }) => actor?.role === 'admin')),
    distinctUntilChanged(),
  );
  private readonly actorIsAdmin = toSignal(this.actorIsAdmin$);
  protected readonly isScheduledLoaded = toSignal(this.newsfeed.isScheduledLoaded$);
  private readonly countedPosts = toSignal(this.newsfeed.scheduledPostsCount$, { initialValue: 0 });
  /** Until they are counted, as many as at the last visit: the posts below must not move when the number arrives. */
  protected readonly scheduledCount = computed(() =>
    this.isScheduledLoaded() ? this.countedPosts() : Number(localStorage.getItem(scheduledCountKey()) ?? 0),
  );
  protected readonly hasMoreScheduled = toSignal(this.newsfeed.scheduledHasMore$, { initialValue: false });
  protected readonly showsScheduledCount = computed(
    () =>
      this.runtimeConfig.scheduledPostsEnabled && this.scheduledCount() > 0 && this.actorIsAdmin() !== false,
  );

  protected readonly highlights = toSignal(
    combineLatest([this.posts.getHighlightedPosts(), this.groups.getGroupDictionary()]).pipe(
      map(([posts, groups]) =>
        posts.map((post) => ({
          ...post,
          groupName: groups[post.groupId]?.name,
          postUrl: `/groups/${post.groupId}/post/${post.postId}`,
        })),
      ),
    ),
  );

  private readonly feed = viewChild.required(PostFeedComponent);

  constructor() {
    // The browser's offer to install the app, which the start page has kept, is for whoever has not come this far.
    delete (globalThis as { deferredPrompt?: unknown }).deferredPrompt;

    if (this.scrollPosition) {
      this.newsfeed.cachedFeed();
    } else {
      this.newsfeed.initFeed();
      this.newsfeed.initHighlights();
      this.actorIsAdmin$
        .pipe(filter(Boolean), takeUntilDestroyed())
        .subscribe(() => this.newsfeed.initScheduledFeed());
    }
    const hasPosts$ = this.newsfeed.feed$.pipe(
      map(({ length }) => length > 0),
      distinctUntilChanged(),
    );
    merge(this.groups.isFresh(), hasPosts$)
      .pipe(
        // A browser opens the pages of yesterday again where nobody sees them yet.
        switchMap(() => pageFocus$.pipe(first(Boolean))),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.markNewsfeedAsSeen());
    effect(() => {
      if (this.isScheduledLoaded()) {
        localStorage.setItem(scheduledCountKey(), String(this.countedPosts()));
      }
    });
    const isOutdated = toSignal(this.newsfeed.isOutdated$);
    // Whoever reads further down is not torn away from there.
    effect(() => {
      if (isOutdated() && this.loadingStatus() === 'Loaded' && this.feed().isAtStart()) {
        untracked(() => this.newsfeed.initFeed());
      }
    });

    const pullToRefresh = inject(PullToRefreshService);
    this.newsfeed.loadingStatus$
      .pipe(
        filter((status) => status !== 'Loading'),
        takeUntilDestroyed(),
      )
      .subscribe(() => pullToRefresh.finish());

    if (inject(ActivatedRoute).snapshot.queryParamMap.get('modal') === 'search') {
      this.goToSearch();
    }
    inject(BookmarksFacade).fetchBookmarkedPosts();
    this.editors.restorePhotos((photos, groupId) => {
      if (groupId) {
        this.publishableGroups$
          .pipe(take(1), takeUntilDestroyed(this.destroyRef))
          .subscribe(() => this.createPost({ photos, groupId }));
      }
    });
    // Whoever comes back by a push message is led on to a chat before they have seen what is new here.
    const isRead$ = pageFocus$.pipe(
      switchMap((hasFocus) => (hasFocus ? timer(GLANCE).pipe(map(() => true)) : of(false))),
    );
    const isLeftByReader = toSignal(
      this.router.events.pipe(
        filter((event) => event instanceof NavigationStart),
        withLatestFrom(isRead$),
        map(([, isRead]) => isRead),
      ),
    );
    this.destroyRef.onDestroy(() => isLeftByReader() && this.markNewsfeedAsSeen());
  }

  protected goToActivities(): void {
    void this.router.navigate(['/activities']);
  }

  protected goToSearch(): void {
    this.dialogs.modal(() =>
      import('../search/search-dialog.component').then((m) => m.SearchDialogComponent),
    );
  }

  protected createPost(restoreParams?: GroupSelectDialogData['restoreParams']): void {
    this.dialogs
      .modal<unknown, Post>(() => import('./group-select.component').then((m) => m.GroupSelectComponent), {
        groups: this.publishableGroups(),
        restoreParams,
      } satisfies GroupSelectDialogData)
      .afterClosed()
      .subscribe((post) => {
        if (post?.published) {
          this.feed().resetScrollPosition();
        } else if (post) {
          this.editors.showPlanned(post, '/newsfeed/scheduled');
        }
      });
  }

  protected storeScrollPosition(index: number): void {
    this.positions.setScrollPosition({ postFeed: NEWS_FEED_KEY, index });
  }

  protected markNewsfeedAsSeen(): void {
    this.activities.setIsUnreadByNewsfeed(false);
    if (this.postIds()?.length) {
      this.groups.markNewsfeedAsSeen();
    }
  }
}
