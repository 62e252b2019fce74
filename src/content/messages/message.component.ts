import { NgTemplateOutlet } from '@angular/common';
import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Attachment, splitAttachments } from '@kavo/model/attachments/attachment';
import { type ChatMessage, type QuotedMessage } from '@kavo/model/chats/chat-message';
import { type Comment } from '@kavo/model/comments/comment';
import { isReactionType, type ReactionType } from '@kavo/model/reactions';
import { languageOf, type Translation } from '@kavo/model/translation';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { calcMediaHeight } from '@kavo/platform/media/media-height';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { type TranslatedText } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { WriteDatePipe } from '@kavo/translations/write-date.pipe';
import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import { SkeletonComponent } from '@kavo/ui/feedback/skeleton.component';
import { FileChipDownloadComponent } from '@kavo/ui/files/file-chip-download.component';
import { FileChipPdfComponent } from '@kavo/ui/files/file-chip-pdf.component';
import { LongPressDirective } from '@kavo/ui/gestures/long-press.directive';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { UserNameComponent } from '@kavo/ui/people/user-name.component';
import { ReactionsPreviewComponent } from '@kavo/ui/reactions/reactions-preview.component';
import { ReactionsSelectorComponent } from '@kavo/ui/reactions/reactions-selector.component';
import { MediaGalleryService } from '@kavo/ui/viewers/gallery/media-gallery.service';
import { PdfPreviewService } from '@kavo/ui/viewers/pdf/pdf-preview.service';
import { switchMap } from 'rxjs';
import { MediaPreviewComponent } from '../media/media-preview.component';
import { BodyWithMentionsComponent } from '../mentions/body-with-mentions.component';
import { BodyWithQuoteComponent } from './body-with-quote.component';
import { SwipeToQuoteDirective } from './swipe-to-quote.directive';

/** A message in a chat or a comment. */
type Message = Pick<
  ChatMessage & Comment,
  'id' | 'authorId' | 'body' | 'language' | 'attachments' | 'reactions' | 'createdAt' | 'pending'
> &
  Partial<Pick<ChatMessage, 'deleted' | 'mentions' | 'quotedMessage'>>;

const LINE = 20;

/** Somebody's words, pictures and files, each in a bubble. It asks its host for whatever changes something. */
@Component({
  selector: 'kavo-message',
  imports: [
    BodyWithMentionsComponent,
    BodyWithQuoteComponent,
    FileChipDownloadComponent,
    FileChipPdfComponent,
    IconComponent,
    LongPressDirective,
    MediaPreviewComponent,
    NgTemplateOutlet,
    ReactionsPreviewComponent,
    ReactionsSelectorComponent,
    SkeletonComponent,
    SwipeToQuoteDirective,
    TranslatePipe,
    UserAvatarComponent,
    UserNameComponent,
    WriteDatePipe,
  ],
  templateUrl: './message.component.html',
  styleUrl: './message.component.scss',
  host: {
    '[class.from-me]': 'isFromMe()',
    '[class.deleted]': 'message().deleted',
    '[class.touched]': 'isTouched',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MessageComponent {
  readonly message = input.required<Message>();
  readonly showSenderName = input(false, { transform: booleanAttribute });
  readonly showSenderAvatar = input(false, { transform: booleanAttribute });
  /** Keeps the place of an avatar free. */
  readonly withAvatarGutter = input(false, { transform: booleanAttribute });
  readonly deletedPlaceholder = input<TranslatedText>();
  /** Puts own messages on the other side, in the colour of the company. */
  readonly markByActor = input(false, { transform: booleanAttribute });
  readonly showTranslateButton = input(false);
  readonly translatedMessage = input<Translation>();
  readonly showQuotedMessageButton = input(false);
  /** What else one can do with it; beside it on a desktop, in a sheet after a long press. */
  readonly options = input<readonly BottomSheetButton[]>([]);

  readonly optionChosen = output<string>();
  readonly openAuthorProfile = output();
  readonly openProfile = output<string>();
  readonly showQuotedMessage = output();
  readonly quotedMessageClick = output<QuotedMessage>();
  readonly toggleShowTranslation = output<boolean>();
  readonly addReaction = output<ReactionType>();
  readonly toggleReactionList = output();

  private readonly optionsMenu = inject(OptionsMenuService);
  private readonly gallery = inject(MediaGalleryService);
  protected readonly pdfPreview = inject(PdfPreviewService);
  private readonly users = inject(UsersFacade);
  private readonly textBubble = viewChild<ElementRef<HTMLElement>>('textBubble');

  protected readonly isTouched = isMobileDevice() || isNativeApp;
  protected readonly mediaWidth = isMobileDevice() ? 220 : 282;
  protected readonly byActor = computed(() => this.message().authorId === currentActor.id);
  protected readonly isFromMe = computed(() => this.markByActor() && this.byActor());
  protected readonly author = toSignal(
    toObservable(computed(() => this.message().authorId)).pipe(switchMap((id) => this.users.getUserById(id))),
  );
  protected readonly attachments = computed(() => splitAttachments(this.message().attachments));
  protected readonly isQuoteByActor = computed(
    () => this.message().quotedMessage?.authorId === currentActor.id,
  );
  protected readonly selectedReaction = computed(
    () => this.message().reactions.find(({ byActor }) => byActor)?.reactionType,
  );
  protected readonly isTranslated = computed(() => !!this.translatedMessage()?.showTranslation);
  protected readonly isTranslating = computed(() => this.translatedMessage()?.status === 'PENDING');
  protected readonly shownBody = computed(() =>
    this.isTranslated() ? this.translatedMessage()?.body : this.message().body,
  );
  protected readonly language = computed(() => languageOf(this.message(), this.translatedMessage()));
  protected readonly skeletonLines = signal([0]);
  protected readonly showsReactions = signal(false);

  protected mediaHeight({ file: { width = 0, height = 0 } }: Attachment): number {
    return calcMediaHeight(this.mediaWidth, (width ?? 0) / (height ?? 0), false, 3 / 4);
  }

  protected openGallery(index: number): void {
    this.gallery.openGallery(this.attachments().media.map(this.gallery.getAtachmentSrc), index);
  }

  protected openAuthor(event: Event): void {
    stopEvent(event);
    this.openAuthorProfile.emit();
  }

  /** On a phone everything is in one sheet, reactions too. */
  protected openOptions(anchor: HTMLElement, isPressed = false): void {
    const reactions = { activeReaction: this.selectedReaction() };
    this.optionsMenu
      .open(anchor, this.options(), { isPressed, reactions })
      .subscribe((action) => this.choose(action));
  }

  protected onLongPress(anchor: HTMLElement): void {
    if (this.isTouched && !this.message().deleted) {
      this.openOptions(anchor, true);
    }
  }

  protected react(type: ReactionType, opener: HTMLElement): void {
    opener.focus();
    this.showsReactions.set(false);
    this.addReaction.emit(type);
  }

  /** Where there is nothing to close, the key is the page's. */
  protected onEscape(event: Event, opener: HTMLElement): void {
    if (this.showsReactions()) {
      event.preventDefault();
      opener.focus();
      this.showsReactions.set(false);
    }
  }

  protected toggleTranslation(event: Event): void {
    stopEvent(event);
    const lines = Math.floor(((this.textBubble()?.nativeElement.offsetHeight ?? 0) - 3 * LINE) / LINE);
    this.skeletonLines.set(Array.from({ length: Math.max(1, lines) }, (_, index) => index));
    this.toggleShowTranslation.emit(!this.isTranslated());
  }

  private choose(action: unknown): void {
    if (isReactionType(action)) {
      this.addReaction.emit(action);
    } else if (typeof action === 'string') {
      this.optionChosen.emit(action);
    }
  }
}
