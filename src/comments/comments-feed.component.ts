import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  untracked,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { messageHeight } from '@kavo/content/messages/message-height';
import { tellArrivals } from '@kavo/content/messages/tell-arrivals';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type ThreadComment } from '@kavo/model/comments/comment-thread';
import { CommentsFacade } from '@kavo/store/comments/comments.facade';
import { RelativeDatePipe } from '@kavo/translations/relative-date.pipe';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { type ContentComponent } from '@kavo/ui/frame/content.component';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { CommentComponent } from './comment.component';

/** In px: so far below the view the last comment may end for those who read there. Its first reaction makes it higher. */
const NEAR_END = 60;
/** In px: whoever is further away from the end has scrolled up. */
const AT_END = 5;
/** In px: what the author's name adds to a message, and their picture takes from it. */
const NAME = 18;
const PICTURE = 48;

/** The comments on a post or a task, the latest at the end. */
@Component({
  selector: 'kavo-comments-feed',
  imports: [
    CommentComponent,
    LoadFailedComponent,
    RelativeDatePipe,
    SpinnerComponent,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
    VirtualListComponent,
  ],
  template: `
    <kavo-virtual-list
      [items]="thread()"
      [key]="keyOf"
      [estimate]="heightOf"
      [gap]="12"
      [opensUpwards]="true"
      [scroller]="scrollerComponent().element"
      (endReached)="loadMore()"
    >
      <ng-template let-comment let-index="index">
        @if (comment.hasSeparator || index === 0) {
          <p class="day">{{ comment.createdAt | relativeDate: 'longDay' }}</p>
        }
        <kavo-comment
          [class.arriving]="keyOf(comment) === arriving()"
          [comment]="comment"
          [isAdmin]="isAdmin()"
          [isTranslationEnabled]="isTranslationEnabled()"
          (animationend)="arriving.set(undefined)"
        />
      </ng-template>
    </kavo-virtual-list>
    @if (isLoading()) {
      <kavo-spinner [diameter]="36" [strokeWidth]="4" />
    } @else if (hasFailed()) {
      <kavo-load-failed (retry)="comments.loadMore()" />
    } @else if (!thread().length) {
      <kavo-svg-placeholder-container [placeholderText]="placeholderText() | translate" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      padding: 0 16px 24px;
    }

    .day {
      width: fit-content;
      margin: 16px auto;
      padding: 4px 12px;
      border-radius: var(--radius-pill);
      background: var(--surface);
      box-shadow: var(--shadow-m);
      color: var(--text-medium);
      font: var(--font-caption);
    }

    .arriving {
      animation: arrive 150ms ease-out;
    }

    @keyframes arrive {
      from {
        transform: translate(40px, 16px);
      }
    }

    @media (prefers-reduced-motion: reduce) {
      .arriving {
        animation: none;
      }
    }

    kavo-spinner {
      margin: 24px auto;
    }

    kavo-svg-placeholder-container {
      height: auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CommentsFeedComponent {
  readonly isAdmin = input(false);
  readonly scrollerComponent = input.required<ContentComponent>();
  readonly isTranslationEnabled = input(true);
  readonly placeholderText = input<TextKey>('COMMENT.feed.placeholderEmpty');

  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly comments = inject(CommentsFacade);
  protected readonly thread = toSignal(this.comments.getFeed(), { initialValue: [] });
  protected readonly isLoading = toSignal(this.comments.getIsLoading(), { initialValue: true });
  protected readonly hasFailed = toSignal(this.comments.getHasFailed());
  private readonly hasMore = toSignal(this.comments.getHasMore());
  private readonly list = viewChild.required<VirtualListComponent<ThreadComment>>(VirtualListComponent);

  protected readonly keyOf = ({ id, clientMessageId }: ThreadComment) => clientMessageId ?? id;
  protected readonly heightOf = (comment: ThreadComment, width: number) =>
    messageHeight(comment, width - PICTURE) + NAME;
  private readonly latest = computed(() => {
    const last = this.thread().at(-1);
    return last?.fresh ? this.keyOf(last) : undefined;
  });
  /** The latest comment, until one has seen it come in. What stood there before doesn't. */
  protected readonly arriving = linkedSignal<string | undefined, string | undefined>({
    source: this.latest,
    computation: (latest, former) => former && latest,
  });

  private hasWritten = false;

  constructor() {
    tellArrivals(
      computed(() => this.thread().filter(({ fresh }) => fresh)),
      'SERVICE_WORKER.newComments.n',
    );
    let former: readonly ThreadComment[] = [];
    afterRenderEffect(() => {
      const thread = this.thread();
      untracked(() => this.follow(thread, former));
      former = thread;
    });
  }

  scrollToEnd(): void {
    this.scrollerComponent().scrollBottom();
    // Keeps the latest comment in view while those around it take their heights.
    this.list().scrollToIndex(this.thread().length - 1);
  }

  scrollToTop(): void {
    this.list().scrollToTop();
  }

  protected loadMore(): void {
    if (this.hasMore() && !this.isLoading() && !this.hasFailed()) {
      this.comments.loadMore();
    }
  }

  /** What one has written is always brought into view; what others add at the end, for those who read there. */
  private follow(thread: readonly ThreadComment[], former: readonly ThreadComment[]): void {
    const [last, formerLast] = [thread.at(-1), former.at(-1)];
    const isSame = !!last && !!formerLast && this.keyOf(last) === this.keyOf(formerLast);
    if (last?.pending && !isSame && last.authorId === currentActor.id) {
      this.hasWritten = true;
      this.scrollToEnd();
    } else if (
      last &&
      formerLast &&
      (this.awaitsAnswers() || !this.isPostRead()) &&
      this.isEndInView(thread, formerLast)
    ) {
      // Until the server has one's own, those of others come in above it.
      if (thread.length > former.length && (last.fresh || last.pending)) {
        this.scrollToEnd();
      } else if (isSame && last.reactions.length > formerLast.reactions.length) {
        this.scrollerComponent().scrollBottom();
      }
    }
  }

  /** Whoever takes part does, unless they have scrolled up since to read the post. */
  private awaitsAnswers(): boolean {
    return this.hasWritten && this.scrollerComponent().distanceToBottom <= AT_END;
  }

  /** Whether the comments fill less than half of the view. */
  private isPostRead(): boolean {
    const { scrollTop, clientHeight } = this.scrollerComponent().element;
    return this.element.offsetTop - scrollTop > clientHeight / 2;
  }

  /** Goes by the comment that was the last one: those that come in may be higher than the view. */
  private isEndInView(thread: readonly ThreadComment[], formerLast: ThreadComment): boolean {
    const position = thread.findLastIndex((comment) => this.keyOf(comment) === this.keyOf(formerLast));
    const row = this.element.querySelector(`[data-position="${position}"]`);
    const view = this.scrollerComponent().element;
    return !!row && row.getBoundingClientRect().bottom - view.getBoundingClientRect().bottom <= NEAR_END;
  }
}
