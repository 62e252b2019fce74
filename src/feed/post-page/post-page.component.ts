import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { CommentsFeedComponent } from '@kavo/comments/comments-feed.component';
import { type ComposedMessage, FooterInputComponent } from '@kavo/content/composer/footer-input.component';
import { ContentAction } from '@kavo/content/camera/content-action';
import { copyToClipboard } from '@kavo/core/native-shell/copy-to-clipboard';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { Result } from '@kavo/platform/requests/result';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { type Comment } from '@kavo/model/comments/comment';
import { COMMENT_DRAFTS, CommentsFacade } from '@kavo/store/comments/comments.facade';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { PostCommentsFacade } from '@kavo/store/post-comments/post-comments.facade';
import { providePostSeenDebounceTime } from '@kavo/store/post-seen/post-seen.facade';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DragAndDropOverlayComponent } from '@kavo/ui/files/drag-and-drop-overlay.component';
import { DragAndDropDirective } from '@kavo/ui/files/drag-and-drop.directive';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { LeavePageDirective } from '@kavo/ui/frame/leave-page.directive';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { InitDeferLoadDirective } from '@kavo/ui/lists/init-defer-load.directive';
import { filter, map, merge, switchMap, take } from 'rxjs';
import { PostComponent } from '../posts/post.component';

const BLUR_DELAY = 250;

/** One post with its comments. */
@Component({
  selector: 'kavo-post-page',
  imports: [
    CommentsFeedComponent,
    ContentComponent,
    DragAndDropDirective,
    DragAndDropOverlayComponent,
    FooterInputComponent,
    IconComponent,
    InitDeferLoadDirective,
    LeavePageDirective,
    PageComponent,
    PostComponent,
    SpinnerComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  providers: [
    DragAndDropService,
    { provide: CommentsFacade, useExisting: PostCommentsFacade },
    providePostSeenDebounceTime(0),
  ],
  templateUrl: './post-page.component.html',
  styleUrl: './post-page.component.scss',
  host: { '(window:keydown.meta.shift.l)': 'copyLink($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostPageComponent {
  private readonly posts = inject(PostsFacade);
  private readonly groups = inject(GroupsFacade);
  private readonly comments = inject(CommentsFacade);
  private readonly snackbars = inject(SnackbarService);
  private readonly route = inject(ActivatedRoute);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly draftOwner = COMMENT_DRAFTS;
  protected readonly mode = ContentAction.PostComment;
  protected readonly attachmentsEnabled = inject(RuntimeConfigService).attachmentsInMessagesEnabled;

  private readonly address$ = this.route.paramMap.pipe(
    map((params) => ({ groupId: params.get('groupId') ?? '', postId: params.get('postId') ?? '' })),
  );
  protected readonly address = toSignal(this.address$, { requireSync: true });
  private readonly group = toSignal(
    this.address$.pipe(switchMap(({ groupId }) => this.groups.getGroupById(groupId))),
  );
  protected readonly isAdmin = computed(() => this.group()?.actor?.role === 'admin');
  private readonly post = toSignal(
    this.address$.pipe(switchMap(({ postId }) => this.posts.getPostById(postId))),
  );
  protected readonly isLoaded = computed(() => this.post()?.deleted === false);
  protected readonly hasComments = computed(() => {
    const post = this.post();
    return this.isLoaded() && !!post?.published && post.interactionEnabled;
  });

  private readonly page = viewChild.required(LeavePageDirective);
  protected readonly content = viewChild.required(ContentComponent);
  private readonly composer = viewChild(FooterInputComponent);
  private readonly column = viewChild.required<ElementRef<HTMLElement>>('column');
  private readonly feed = viewChild<CommentsFeedComponent, ElementRef<HTMLElement>>(CommentsFeedComponent, {
    read: ElementRef,
  });
  protected readonly width = signal(0);
  protected readonly showScrollTop = signal(false);
  private readonly feedLoaded = linkedSignal({ source: this.address, computation: () => false });

  constructor() {
    const reopened$ = inject(RealTimeFacade).getSocketReopened();
    this.address$
      .pipe(
        switchMap(({ groupId, postId }) => {
          const fetchPost = () => this.posts.fetchPost(groupId, postId);
          // Whoever reads a post already keeps it when it cannot be loaded again.
          const changes = reopened$.pipe(switchMap(fetchPost), filter(Result.isSuccess));
          return merge(fetchPost(), changes).pipe(
            filter((result) => Result.isFailure(result) || result.data.deleted),
            // It may be told gone more than once, and one way back is enough.
            take(1),
          );
        }),
        takeUntilDestroyed(),
      )
      .subscribe((result) => {
        if (Result.isSuccess(result) && !this.group()) {
          this.snackbars.dispatchNeutral('GROUP.memberNoLonger', { withTranslation: true });
        }
        // Of other reasons the store has told.
        this.page().leave();
      });

    effect(() => {
      if (this.hasComments()) {
        const { groupId, postId } = this.address();
        untracked(() => this.comments.initComments({ id: postId, parentId: groupId }));
      }
    });

    // The page may stay for a link to the comments of another post.
    const awaitsComments = linkedSignal({
      source: this.address,
      computation: () => this.route.snapshot.data['focus'] === 'comments',
    });
    afterRenderEffect(() => {
      if (awaitsComments() && this.feedLoaded()) {
        this.content().scrollBottom();
        awaitsComments.set(false);
      }
    });

    afterNextRender(() => {
      const column = this.column().nativeElement;
      const sizes = new ResizeObserver(() => this.width.set(column.clientWidth));
      sizes.observe(column);
      this.destroyRef.onDestroy(() => sizes.disconnect());
    });

    // What could not be sent returns to the field, unless something else stands there.
    toObservable(this.composer)
      .pipe(
        switchMap((composer) => (composer ? this.comments.getRejectedComments() : [])),
        takeUntilDestroyed(),
      )
      .subscribe((rejected) =>
        rejected.forEach((comment) => this.comments.giveBack(comment, () => this.takeBack(comment))),
      );
  }

  protected onFeedLoaded(isLoaded: boolean): void {
    this.feedLoaded.set(isLoaded);
  }

  /** Once the comments fill more than the window and the post is out of sight. */
  protected onDistanceToTopChange(distance: number): void {
    const feed = this.feed()?.nativeElement;
    this.showScrollTop.set(
      !!feed && feed.offsetHeight > innerHeight && distance > 1.5 * (feed.offsetTop || distance),
    );
  }

  protected scrollTop(): void {
    this.content().element.scrollTo({ top: 0, behavior: 'smooth' });
  }

  protected submit({ text, attachments }: ComposedMessage): void {
    const { groupId, postId } = this.address();
    this.comments.submitComment({ groupId, parentId: postId, body: text, attachments });
    setTimeout(() => this.composer()?.blur(), BLUR_DELAY);
  }

  /** What finds no room stays where it is, and tries again once another comment was sent or the post is opened anew. */
  private async takeBack({ parentId, body: text, attachments }: Comment): Promise<boolean> {
    const files = attachments.map(({ file }) => file);
    return (await this.composer()?.giveBack(parentId, { text, attachments: files })) ?? false;
  }

  protected async copyLink(event: Event): Promise<void> {
    event.preventDefault();
    await copyToClipboard(location.href);
    this.snackbars.dispatchStandard('POST.copiedLinkToPost', { withTranslation: true });
  }
}
