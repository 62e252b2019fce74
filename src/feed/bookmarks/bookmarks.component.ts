import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { BookmarksFacade } from '@kavo/store/bookmarks/bookmarks.facade';
import { PostsSelectors } from '@kavo/store/posts/posts.selectors';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LeavePageDirective } from '@kavo/ui/frame/leave-page.directive';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { PullToRefreshService } from '@kavo/ui/lists/pull-to-refresh.service';
import { FooterNavigationComponent } from '@kavo/ui/navigation/footer-navigation.component';
import { Store } from '@ngrx/store';
import { filter } from 'rxjs';
import { PostFeedComponent } from '../posts/post-feed.component';

/** The posts that the user has saved, in one group or in all. */
@Component({
  selector: 'kavo-bookmarks',
  imports: [
    FooterNavigationComponent,
    L10nNumberPipe,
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
        <div kavoTopBarTitle>
          <kavo-top-bar-title-widget>{{
            'kavoWeb.posts.bookmarksPageTitle' | translate
          }}</kavo-top-bar-title-widget>
          <small class="medium num">
            @if (count() === 1) {
              {{ 'kavoWeb.posts.bookmarksSavedPostsSingular' | translate }}
            } @else if (count() || !(isLoading() || hasFailed())) {
              {{ 'kavoWeb.posts.bookmarksSavedPostsPlural' | translate: { count: (count() | l10nNumber) } }}
            }
          </small>
        </div>
      </kavo-top-bar>
      <kavo-post-feed
        isNewsFeed
        isBookmarks
        [postIds]="held()"
        [loading]="isLoading() && (!count() || held().length < count())"
        [hasFailed]="hasFailed() ?? false"
        [hasMore]="false"
        (refresh)="bookmarks.loadBookmarks()"
      />
      <kavo-footer-navigation />
    </kavo-page>
  `,
  styles: `
    small {
      display: block;
      min-height: 1lh;
      padding-inline: 8px;
      font: var(--font-caption);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookmarksPageComponent {
  protected readonly bookmarks = inject(BookmarksFacade);

  protected readonly postIds = toSignal(
    this.bookmarks.bookmarkIds$(inject(ActivatedRoute).snapshot.paramMap.get('id')),
  );
  private readonly posts = inject(Store).selectSignal(PostsSelectors.selectEntities);
  /** Each stands in the list as soon as it is there. */
  protected readonly held = computed(() => (this.postIds() ?? []).filter((id) => this.posts()[id]));
  protected readonly isLoading = toSignal(this.bookmarks.isLoading, { requireSync: true });
  protected readonly hasFailed = toSignal(this.bookmarks.hasFailed);
  protected readonly count = computed(() => this.postIds()?.length ?? 0);

  constructor() {
    const pullToRefresh = inject(PullToRefreshService);
    this.bookmarks.isLoading
      .pipe(
        filter((isLoading) => !isLoading),
        takeUntilDestroyed(),
      )
      .subscribe(() => pullToRefresh.finish());
  }
}
