import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { CommentedPageComponent } from '@kavo/comments/commented-page.component';
import { ContentAction } from '@kavo/content/camera/content-action';
import { copyToClipboard } from '@kavo/core/native-shell/copy-to-clipboard';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { Result } from '@kavo/platform/requests/result';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { CommentsFacade } from '@kavo/store/comments/comments.facade';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { PostCommentsFacade } from '@kavo/store/post-comments/post-comments.facade';
import { providePostSeenDebounceTime } from '@kavo/store/post-seen/post-seen.facade';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { DeferLoadService } from '@kavo/ui/lists/defer-load.service';
import { filter, map, merge, skipWhile, switchMap, take } from 'rxjs';
import { PostComponent } from '../posts/post.component';

/** One post with its comments. */
@Component({
  selector: 'kavo-post-page',
  imports: [CommentedPageComponent, PostComponent, SpinnerComponent],
  providers: [
    DeferLoadService,
    { provide: CommentsFacade, useExisting: PostCommentsFacade },
    providePostSeenDebounceTime(0),
  ],
  template: `
    <kavo-commented-page
      pageTitle="POST.PAGE.title"
      [parentId]="address().postId"
      [groupId]="address().groupId"
      [hasComments]="hasComments()"
      [isAdmin]="isAdmin()"
      [mode]="mode"
      [isFarDown]="isFarDown"
    >
      <!-- Each post has a card of its own, which tells that it was seen. -->
      @for (postId of isLoaded() ? [address().postId] : []; track postId) {
        <kavo-post
          isNewsFeed
          inPostRoute
          [postId]="postId"
          [width]="page().width()"
          (focusComments)="page().showEnd()"
        />
      } @empty {
        <kavo-spinner [diameter]="36" [strokeWidth]="4" />
      }
    </kavo-commented-page>
  `,
  styles: `
    kavo-spinner {
      margin: 32px auto;
    }
  `,
  host: { '(window:keydown.meta.shift.l)': 'copyLink($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostPageComponent {
  private readonly posts = inject(PostsFacade);
  private readonly groups = inject(GroupsFacade);
  private readonly snackbars = inject(SnackbarService);
  private readonly route = inject(ActivatedRoute);
  protected readonly mode = ContentAction.PostComment;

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

  protected readonly page = viewChild.required(CommentedPageComponent);

  /** Once the comments fill more than the window and the post is out of sight. */
  protected readonly isFarDown = (distance: number, { offsetHeight, offsetTop }: HTMLElement) =>
    offsetHeight > innerHeight && distance > 1.5 * (offsetTop || distance);

  constructor() {
    const reopened$ = inject(RealTimeFacade).getSocketReopened();
    this.address$
      .pipe(
        switchMap(({ groupId, postId }) => {
          const fetchPost = () => this.posts.fetchPost(groupId, postId);
          // Whoever reads a post already keeps it when it cannot be loaded again.
          const changes = reopened$.pipe(switchMap(fetchPost), filter(Result.isSuccess));
          const isGone$ = merge(fetchPost(), changes).pipe(
            filter((result) => Result.isFailure(result) || result.data.deleted),
            map((result) => Result.isSuccess(result) && !this.group()),
          );
          const isOut$ = this.groups.getGroupById(groupId).pipe(
            skipWhile((group) => !group),
            filter((group) => !group),
            map(() => true),
          );
          // It may be told gone more than once, and one way back is enough.
          return merge(isOut$, isGone$).pipe(take(1));
        }),
        takeUntilDestroyed(),
      )
      .subscribe((isOut) => {
        if (isOut) {
          this.snackbars.dispatchNeutral('GROUP.memberNoLonger', { withTranslation: true });
        }
        // Of other reasons the store has told.
        this.page().leave();
      });

    // The page may stay for a link to the comments of another post.
    const awaitsComments = linkedSignal({
      source: this.address,
      computation: () => this.route.snapshot.data['focus'] === 'comments',
    });
    afterRenderEffect(() => {
      if (awaitsComments() && this.hasComments()) {
        this.page().showEnd();
        awaitsComments.set(false);
      }
    });
  }

  protected async copyLink(event: Event): Promise<void> {
    event.preventDefault();
    await copyToClipboard(location.href);
    this.snackbars.dispatchStandard('POST.copiedLinkToPost', { withTranslation: true });
  }
}
