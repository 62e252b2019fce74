import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  untracked,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { tellArrivals } from '@kavo/content/messages/tell-arrivals';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { CommentsFacade } from '@kavo/store/comments/comments.facade';
import { RelativeDatePipe } from '@kavo/translations/relative-date.pipe';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { CommentComponent } from './comment.component';

/** Whoever is no further from the end follows what is added there. */
const NEAR_END = 300;
/** So near to the end whoever reads gets the next page. */
const LEAD = 200;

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
  ],
  template: `
    <div [attr.role]="thread().length ? 'list' : null">
      @for (comment of thread(); track comment.clientMessageId ?? comment.id) {
        <div role="listitem">
          @if (comment.hasSeparator || $first) {
            <p class="day">{{ comment.createdAt | relativeDate: 'longDay' }}</p>
          }
          <kavo-comment
            [class.fresh]="comment.fresh"
            [comment]="comment"
            [isAdmin]="isAdmin()"
            [isTranslationEnabled]="isTranslationEnabled()"
          />
        </div>
      }
    </div>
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
      gap: 12px;
      padding: 0 16px 24px;
    }

    div {
      display: contents;
    }

    .day {
      align-self: center;
      margin: 16px 0 4px;
      padding: 4px 12px;
      border-radius: var(--radius-pill);
      background: var(--surface);
      box-shadow: var(--shadow-m);
      color: var(--text-medium);
      font: var(--font-caption);
    }

    .fresh {
      animation: arrive 150ms ease-out;
    }

    @keyframes arrive {
      from {
        transform: translate(40px, 16px);
      }
    }

    @media (prefers-reduced-motion: reduce) {
      .fresh {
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

  constructor() {
    tellArrivals(
      computed(() => this.thread().filter(({ fresh }) => fresh)),
      'SERVICE_WORKER.newComments.n',
    );
    // A page may not fill the window.
    afterRenderEffect(() => {
      this.thread();
      if (this.hasMore() && !this.isLoading()) {
        untracked(() => this.loadNearEnd());
      }
    });

    const last = computed(() => this.thread().at(-1));
    const justWritten = computed(() => {
      const comment = last();
      return comment?.pending && comment.authorId === currentActor.id ? comment.id : undefined;
    });
    const count = computed(() => this.thread().length);
    let shown: string | undefined;
    afterRenderEffect(() => {
      // Until the server has it, those of others come in above it.
      count();
      const written = justWritten();
      if (written && (written !== shown || untracked(() => this.isNearEnd()))) {
        untracked(() => this.scrollerComponent().scrollBottom());
      }
      shown = written;
    });

    // The first reaction makes the last comment higher.
    let former: { id?: string; hasReactions?: boolean } = {};
    afterRenderEffect(() => {
      const comment = last();
      const hasReactions = !!comment?.reactions.length;
      untracked(() => {
        if (comment?.id === former.id && hasReactions && !former.hasReactions && this.isNearEnd()) {
          this.scrollerComponent().scrollBottom();
        }
      });
      former = { id: comment?.id, hasReactions };
    });
  }

  loadNearEnd(): void {
    const isNear = ContentComponent.bottomDistance(this.scrollerComponent().element) < LEAD;
    if (isNear && this.hasMore() && !this.isLoading() && !this.hasFailed()) {
      this.comments.loadMore();
    }
  }

  private isNearEnd(): boolean {
    return ContentComponent.bottomDistance(this.scrollerComponent().element) <= NEAR_END;
  }
}
