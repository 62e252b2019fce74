import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  output,
} from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { PostMediaComponent } from '@kavo/content/media/post-media.component';
import { copyToClipboard } from '@kavo/core/native-shell/copy-to-clipboard';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { filterMedia } from '@kavo/model/attachments/attachment';
import { type ReactionType } from '@kavo/model/reactions';
import { canTranslate } from '@kavo/store/translations/target-language';
import { BookmarksFacade } from '@kavo/store/bookmarks/bookmarks.facade';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { PostSeenFacade } from '@kavo/store/post-seen/post-seen.facade';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { of, switchMap } from 'rxjs';
import { ActivePostHighlightPipe } from './active-post-highlight.pipe';
import { PostEditors } from './editing/post-editors.service';
import { ObserveVisibilityDirective } from './observe-visibility.directive';
import { PostArticleComponent } from './post-article.component';
import { PostFooterComponent } from './post-footer.component';
import { PostHeaderComponent } from './post-header.component';
import { PostHighlightingService } from './post-highlighting.service';

/** One post, as the stores have it now, and everything that one can do with it. */
@Component({
  selector: 'kavo-post',
  imports: [
    ObserveVisibilityDirective,
    PostArticleComponent,
    PostFooterComponent,
    PostHeaderComponent,
    PostMediaComponent,
  ],
  template: `
    @if (post(); as post) {
      <article
        [attr.aria-label]="post.title"
        [attr.tabindex]="inPostRoute() ? null : 0"
        [attr.data-path]="inPostRoute() ? null : '/groups/' + post.groupId + '/post/' + post.id"
        (keydown.enter)="onEnter($event)"
      >
        <!-- The whole card may never fit into the window. -->
        <kavo-post-header
          kavoObserveVisibility
          [post]="post"
          [author]="author()"
          [group]="group()"
          [isNewsFeed]="isNewsFeed()"
          [inScheduledFeed]="inScheduledFeed()"
          [inPostRoute]="inPostRoute()"
          [isBookmarked]="isBookmarked()"
          [isHighlighted]="isHighlighted()"
          (toggleBookmark)="bookmarks.toggleBookmark($event.postId, $event.groupId)"
          (copyLinkToPost)="copyLink()"
          (editPost)="editors.edit({ post })"
          (deletePost)="posts.deletePost(post)"
          (navigateToGroup)="navigate('/groups', post.groupId)"
          (highlightChange)="changeHighlight()"
          (visible)="fetchSeenCount()"
        />
        @if (media().length) {
          <kavo-post-media
            [media]="media()"
            [parentWidth]="width()"
            [downloadMediaEnabled]="downloadMediaEnabled()"
          />
        }
        <kavo-post-article
          [post]="post"
          [group]="group()"
          [surveyChoices]="surveyChoices()"
          [surveyChoicesVotingSuccess]="isVoting()"
          [translatedPost]="showTranslationButton() ? post.translation : undefined"
          [showTranslateButton]="showTranslationButton()"
          [inPostRoute]="inPostRoute()"
          [postSeenEnabled]="postSeenEnabled"
          [width]="width()"
          (openPost)="openPost()"
          (openLikeList)="openLikeList()"
          (toggleShowTranslation)="toggleTranslation($event)"
          (voteSurveyChoice)="posts.voteSurveyChoice($event, post)"
        />
        @if (post.interactionEnabled) {
          <kavo-post-footer
            [interactionsDisabled]="!post.published"
            [commentCount]="post.commentsCount"
            [reactions]="post.reactions"
            [inPostRoute]="inPostRoute()"
            (openComments)="openComments()"
            (reactionChange)="react($event)"
          />
        }
      </article>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    article {
      overflow: clip;
      border: var(--floating-edge);
      border-radius: var(--radius-card);
      background: var(--surface);
      box-shadow: var(--shadow-s);
    }

    /* On a page of its own the page is the card. */
    :host(.alone) article {
      overflow: visible;
      border: 0;
      background: none;
      box-shadow: none;
    }

    kavo-post-media + kavo-post-article {
      padding-top: 16px;
    }
  `,
  host: { '[class.alone]': 'inPostRoute()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostComponent {
  readonly postId = input.required<string>();
  /** Whether posts of many groups stand together. */
  readonly isNewsFeed = input(false, { transform: booleanAttribute });
  readonly inScheduledFeed = input(false, { transform: booleanAttribute });
  /** Whether the post has a page of its own. */
  readonly inPostRoute = input(false, { transform: booleanAttribute });
  /** Of the card, in px; given, so that nothing moves once it is drawn. */
  readonly width = input.required<number>();

  /** The reader leaves the list for this post. */
  readonly markScrollPosition = output();
  readonly focusComments = output();

  protected readonly posts = inject(PostsFacade);
  protected readonly bookmarks = inject(BookmarksFacade);
  protected readonly editors = inject(PostEditors);
  private readonly users = inject(UsersFacade);
  private readonly groups = inject(GroupsFacade);
  private readonly seen = inject(PostSeenFacade);
  private readonly router = inject(Router);
  private readonly dialogs = inject(DialogService);
  private readonly snackbars = inject(SnackbarService);
  private readonly highlighting = inject(PostHighlightingService);
  private readonly highlights = inject(ActivePostHighlightPipe);
  private readonly destroyRef = inject(DestroyRef);
  private readonly translationEnabled = !!inject(RuntimeConfigService).translationEnabled;
  protected readonly postSeenEnabled = this.seen.isFeatureEnabled();

  private readonly postId$ = toObservable(this.postId);
  protected readonly post = toSignal(this.postId$.pipe(switchMap((id) => this.posts.getPostById(id))));
  private readonly authorId = computed(() => this.post()?.authorId);
  private readonly groupId = computed(() => this.post()?.groupId);
  protected readonly author = toSignal(
    toObservable(this.authorId).pipe(switchMap((id) => (id ? this.users.getUserById(id) : of(undefined)))),
  );
  protected readonly group = toSignal(
    toObservable(this.groupId).pipe(switchMap((id) => (id ? this.groups.getGroupById(id) : of(undefined)))),
  );
  protected readonly isBookmarked = toSignal(
    this.postId$.pipe(switchMap((id) => this.bookmarks.isBookmarked(id))),
    { initialValue: false },
  );
  protected readonly surveyChoices = toSignal(
    this.postId$.pipe(switchMap((postId) => this.posts.getSurveyChoicesByPostId({ postId }))),
  );
  protected readonly isVoting = computed(() => this.post()?.votingLoading ?? false);
  protected readonly media = computed(() => filterMedia(this.post()?.attachments ?? []));
  protected readonly downloadMediaEnabled = computed(() => this.group()?.showDownloadButtonForMedia ?? true);
  protected readonly isHighlighted = computed(
    () => !!this.highlights.transform(this.post()?.highlightedUntil),
  );
  protected readonly showTranslationButton = computed(
    () => this.translationEnabled && canTranslate(this.post()?.language),
  );

  protected fetchSeenCount(): void {
    const post = this.post();
    if (post) {
      this.seen.getCountByPostId(post.id, post.groupId).pipe(takeUntilDestroyed(this.destroyRef)).subscribe();
    }
  }

  /** A card in a feed can be opened by key as well, wherever a click would open it. */
  protected onEnter({ target, currentTarget }: Event): void {
    if (target === currentTarget && !this.inPostRoute()) {
      this.openPost();
    }
  }

  protected openPost(): void {
    this.markScrollPosition.emit();
    this.navigate('/groups', this.groupId(), 'post', this.postId());
  }

  protected openComments(): void {
    this.markScrollPosition.emit();
    if (this.inPostRoute()) {
      this.focusComments.emit();
    } else {
      this.navigate('/groups', this.groupId(), 'post', this.postId(), 'comments');
    }
  }

  protected navigate(...commands: unknown[]): void {
    void this.router.navigate(commands);
  }

  protected react(type: ReactionType): void {
    const post = this.post();
    const isGiven = post?.reactions.some(({ reactionType, byActor }) => byActor && reactionType === type);
    if (post) {
      this.posts.addReaction(type, !isGiven, post);
    }
  }

  protected toggleTranslation(show: boolean): void {
    const post = this.post();
    if (post?.translation.status === 'SUCCESS') {
      this.posts.updateShowTranslation(post.id, show);
    } else if (post) {
      this.posts.translate(post.groupId, post.id);
    }
  }

  protected openLikeList(): void {
    const post = this.post();
    this.dialogs.modal(
      () =>
        import('@kavo/users/reactions/user-list-reactions.component').then(
          (m) => m.UserListReactionsComponent,
        ),
      {
        requestParams: { id: post?.id, groupId: post?.groupId },
        reaction: post?.reactions,
        facade: this.groups,
      },
    );
  }

  protected async copyLink(): Promise<void> {
    const link = `${location.origin}/groups/${this.groupId()}/post/${this.postId()}`;
    await copyToClipboard(link);
    this.snackbars.dispatchStandard('POST.copiedLinkToPost', { withTranslation: true });
  }

  protected changeHighlight(): void {
    const post = this.post();
    if (post) {
      this.highlighting.toggle(post, this.isHighlighted());
    }
  }
}
