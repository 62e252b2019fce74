import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, NavigationSkipped, Router } from '@angular/router';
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
import { filter, map, merge, skip, skipWhile, switchMap, take } from 'rxjs';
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
      [parentId]="postId"
      [groupId]="groupId"
      [hasComments]="hasComments()"
      [isAdmin]="isAdmin()"
      [mode]="mode"
      [isFarDown]="isFarDown"
    >
      @if (isLoaded()) {
        <kavo-post
          isNewsFeed
          inPostRoute
          [postId]="postId"
          [width]="page().width()"
          (focusComments)="page().showEnd()"
        />
      } @else {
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
  private readonly route = inject(ActivatedRoute).snapshot;
  protected readonly mode = ContentAction.PostComment;

  protected readonly groupId = this.route.paramMap.get('groupId') ?? '';
  protected readonly postId = this.route.paramMap.get('postId') ?? '';
  private readonly group = toSignal(this.groups.getGroupById(this.groupId));
  protected readonly isAdmin = computed(() => this.group()?.actor?.role === 'admin');
  private readonly post = toSignal(this.posts.getPostById(this.postId));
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
    // The first opening counts, too: nobody tells what happens before it.
    const opened$ = inject(RealTimeFacade).getSocketIsOpen.pipe(skip(1), filter(Boolean));
    const fetchPost = () => this.posts.fetchPost(this.groupId, this.postId);
    // Whoever reads a post already keeps it when it cannot be loaded again.
    const changes$ = opened$.pipe(switchMap(fetchPost), filter(Result.isSuccess));
    const isGone$ = merge(fetchPost(), changes$).pipe(
      filter((result) => (Result.isSuccess(result) ? result.data.deleted : !this.isLoaded())),
      map((result) => Result.isSuccess(result) && !this.group()),
    );
    const isOut$ = this.groups.getGroupById(this.groupId).pipe(
      skipWhile((group) => !group),
      filter((group) => !group),
      map(() => true),
    );
    // It may be told gone more than once, and one way back is enough.
    merge(isOut$, isGone$)
      .pipe(take(1), takeUntilDestroyed())
      .subscribe((isOut) => {
        if (isOut) {
          this.snackbars.dispatchNeutral('GROUP.memberNoLonger', { withTranslation: true });
        }
        // Of other reasons the store has told.
        this.page().leave();
      });

    const isAboutComments = this.route.data['focus'] === 'comments';
    const awaitsComments = signal(isAboutComments);
    // Whoever clicks a push message about another comment may be on its page already.
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationSkipped),
        takeUntilDestroyed(),
      )
      .subscribe(() => awaitsComments.set(isAboutComments));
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
