import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  input,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type ContentAction } from '@kavo/content/camera/content-action';
import { type ComposedMessage, FooterInputComponent } from '@kavo/content/composer/footer-input.component';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type Comment } from '@kavo/model/comments/comment';
import { toCommentAttachment } from '@kavo/model/comments/pending-comment';
import { COMMENT_DRAFTS, CommentsFacade } from '@kavo/store/comments/comments.facade';
import { type Text, type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DragAndDropOverlayComponent } from '@kavo/ui/files/drag-and-drop-overlay.component';
import { DragAndDropDirective } from '@kavo/ui/files/drag-and-drop.directive';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { findTitle } from '@kavo/ui/focus/focus-place';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { LeavePageDirective } from '@kavo/ui/frame/leave-page.directive';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { DeferLoadService } from '@kavo/ui/lists/defer-load.service';
import { switchMap } from 'rxjs';
import { CommentsFeedComponent } from './comments-feed.component';

const KEYBOARD_DELAY = 250;

/**
 * A post or a task as it is read, with its comments below. Elements marked `kavoTopBarRight` stand in the bar. Whoever uses
 * it provides the `CommentsFacade` and, for the pictures inside, a `DeferLoadService`.
 */
@Component({
  selector: 'kavo-commented-page',
  imports: [
    CommentsFeedComponent,
    ContentComponent,
    DragAndDropDirective,
    DragAndDropOverlayComponent,
    FooterInputComponent,
    IconComponent,
    LeavePageDirective,
    PageComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  providers: [DragAndDropService],
  templateUrl: './commented-page.component.html',
  styleUrl: './commented-page.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CommentedPageComponent {
  readonly pageTitle = input.required<TextKey>();
  /** Where to go back to when there is no page before. */
  readonly pageAbove = input('');
  /** The post or task, and the group of the post. */
  readonly parentId = input.required<string>();
  readonly groupId = input<string>();
  readonly hasComments = input.required<boolean>();
  /** Whether the reader may delete every comment. */
  readonly isAdmin = input(false);
  readonly isTranslationEnabled = input(true);
  readonly emptyText = input<TextKey>('COMMENT.feed.placeholderEmpty');
  readonly composerText = input<Text>('FOOTERINPUT.commentsPlaceholderText');
  /** What photos are taken for. */
  readonly mode = input.required<ContentAction>();
  /** Whether the way back to the top is worth a button, at a distance from there in px. */
  readonly isFarDown = input((distance: number, _feed: HTMLElement): boolean => distance > innerHeight);

  private readonly comments = inject(CommentsFacade);
  private readonly isLoading = toSignal(this.comments.getIsLoading());
  protected readonly draftOwner = COMMENT_DRAFTS;
  protected readonly attachmentsEnabled = inject(RuntimeConfigService).attachmentsInMessagesEnabled;

  protected readonly toAttachment = (parentId: string, file: AttachmentFile) =>
    toCommentAttachment({ parentId, groupId: this.groupId() }, file);

  private readonly page = viewChild.required(LeavePageDirective);
  protected readonly content = viewChild.required(ContentComponent);
  private readonly column = viewChild.required<ElementRef<HTMLElement>>('column');
  protected readonly feed = viewChild(CommentsFeedComponent);
  private readonly composer = viewChild(FooterInputComponent);

  /** Of what is read, in px. */
  readonly width = signal(0);
  protected readonly showScrollTop = signal(false);
  protected readonly composerHeight = signal(0);
  private readonly awaitsEnd = signal(false);

  constructor() {
    effect((onCleanup) => {
      if (this.hasComments()) {
        const [id, parentId] = [this.parentId(), this.groupId()];
        untracked(() => this.comments.initComments({ id, parentId }));
        onCleanup(() => this.comments.leaveComments(id));
      }
    });

    afterRenderEffect(() => {
      const feed = this.feed();
      if (this.awaitsEnd() && feed && !this.isLoading()) {
        untracked(() => feed.scrollToEnd());
        this.awaitsEnd.set(false);
      }
    });

    const deferLoad = inject(DeferLoadService);
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      deferLoad.init(this.content().element);
      const column = this.column().nativeElement;
      const sizes = new ResizeObserver(() => this.width.set(column.clientWidth));
      // Not the column itself: its height changes with every comment that is drawn.
      sizes.observe(this.content().element);
      destroyRef.onDestroy(() => sizes.disconnect());
    });

    // What could not be sent returns to the field, unless something else stands there.
    toObservable(computed(() => ({ composer: this.composer(), tries: this.composer()?.timesEmptied() })))
      .pipe(
        switchMap(({ composer }) => (composer ? this.comments.getRejectedComments() : [])),
        takeUntilDestroyed(),
      )
      .subscribe((rejected) =>
        rejected.forEach((comment) => this.comments.giveBack(comment, () => this.takeBack(comment))),
      );
  }

  leave(): void {
    this.page().leave();
  }

  /** Goes to the latest comment, once everything before it is there. */
  showEnd(): void {
    this.comments.loadRest();
    this.awaitsEnd.set(true);
  }

  protected onDistanceToTopChange(distance: number): void {
    const feed = this.feed()?.element;
    this.showScrollTop.set(!!feed && this.isFarDown()(distance, feed));
  }

  /** The button goes on the way there. Keys go on from the title, not from what stands beside the button. */
  protected goToTop(): void {
    this.feed()?.scrollToTop();
    findTitle()?.focus({ preventScroll: true });
  }

  protected submit({ clientMessageId, text, attachments }: ComposedMessage): void {
    const [groupId, parentId] = [this.groupId(), this.parentId()];
    this.comments.submitComment({ clientMessageId, groupId, parentId, body: text, attachments });
    this.awaitsEnd.set(true);
    setTimeout(() => this.composer()?.releaseKeyboard(), KEYBOARD_DELAY);
  }

  /** What finds no room stays where it is, and tries again once the field is empty or the page is opened anew. */
  private async takeBack({ parentId, body: text, attachments }: Comment): Promise<boolean> {
    const files = attachments.map(({ file }) => file);
    return (await this.composer()?.giveBack(parentId, { text, attachments: files })) ?? false;
  }
}
