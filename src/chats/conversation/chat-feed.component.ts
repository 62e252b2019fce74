import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { outputToObservable, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { messageHeight } from '@kavo/content/messages/message-height';
import { tellArrivals } from '@kavo/content/messages/tell-arrivals';
import { MESSAGES_ROUTE_NAME } from '@kavo/core/navigation/navigation.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { CHAT_INDEX_OFFSET, CHAT_JUMP_WINDOW, CHAT_PAGE_SIZE } from '@kavo/model/chats/chat-paging';
import { type QuotedMessage } from '@kavo/model/chats/chat-message';
import { ChatFeedFacade } from '@kavo/store/chats/chat-feed.facade';
import { type ChatFeedItem } from '@kavo/store/chats/chat-feed-items';
import { oneOrMany } from '@kavo/translations/count-forms';
import { RelativeDatePipe } from '@kavo/translations/relative-date.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { PlaceholderPictureComponent } from '@kavo/ui/placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { map, switchMap } from 'rxjs';
import { slideUp } from './slide-up';
import { ChatMessageComponent } from './chat-message.component';
import { type NewMessages, UnreadLines } from './unread-lines';

/** Whoever is no further from the end, in px, follows what comes in there. */
const NEAR_END = 300;
/** With so many messages left above the view, older ones are asked for. */
const LEAD = 15;

/** The messages of the open chat, the latest at the end. */
@Component({
  selector: 'kavo-chat-feed',
  imports: [
    ChatMessageComponent,
    IconComponent,
    LoadFailedComponent,
    PlaceholderPictureComponent,
    RelativeDatePipe,
    SpinnerComponent,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
    VirtualListComponent,
  ],
  templateUrl: './chat-feed.component.html',
  styleUrl: './chat-feed.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatFeedComponent {
  readonly chatId = input.required<string>();
  /** The chat opens at the message before this number, or at the newest one. */
  readonly index = input<number>();
  readonly isLoadingRemote = input(false);
  readonly scrollerComponent = input.required<ContentComponent>();
  /** Whether it is a group chat. */
  readonly isMultiUserContext = input(false);
  readonly hasContent = input(true);
  readonly unread = input<NewMessages>(new Map());
  readonly isUnread = input(false);

  /** The next older page is wanted. */
  readonly loadMore = output();
  /** The page that ends before this number is wanted. */
  readonly loadNextMessages = output<number>();
  readonly showQuotedMessage = output<ChatFeedItem>();

  private readonly feed = inject(ChatFeedFacade);
  private readonly router = inject(Router);
  private readonly snackbars = inject(SnackbarService);
  private readonly unreadLines = inject(UnreadLines);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly list = viewChild<VirtualListComponent<ChatFeedItem>>(VirtualListComponent);

  readonly items = toSignal(this.feed.chatFeed$, { initialValue: [] });
  protected readonly hasFailed = toSignal(this.feed.hasFailed$);
  protected readonly hasNewerFailed = toSignal(this.feed.hasNewerFailed$);
  protected readonly hasNewer = toSignal(this.feed.hasNewer$, { requireSync: true });
  private readonly last = computed(() => this.items().at(-1));

  protected readonly firstInView = signal<ChatFeedItem | undefined>(undefined);
  protected readonly lastInView = signal<ChatFeedItem | undefined>(undefined);
  protected readonly currentDay = computed(() => {
    const message = this.firstInView();
    return message?.createdAt;
  });
  protected readonly hasLeftTop = toSignal(
    toObservable(this.scrollerComponent).pipe(
      switchMap((scroller) => outputToObservable(scroller.distanceToTopChange)),
      map((distance) => distance > 0),
    ),
  );
  private readonly isFarFromEnd = toSignal(
    toObservable(this.scrollerComponent).pipe(
      switchMap((scroller) =>
        outputToObservable(scroller.distanceToBottomChange).pipe(
          map((distance) => distance > scroller.element.clientHeight),
        ),
      ),
    ),
  );

  protected readonly keyOf = ({ id, clientMessageId }: ChatFeedItem) => clientMessageId ?? id;
  protected readonly heightOf = messageHeight;
  protected readonly newSince = ({ sequenceNumber = NaN }: ChatFeedItem) => this.unread().get(sequenceNumber);
  protected readonly unreadText = (count: number) =>
    `SERVICE_WORKER.newMessages.${oneOrMany(count)}` as const;

  private readonly isOpening = signal(true);
  /** The newest message is in view, if only in part. */
  readonly isEndInView = computed(() => {
    // The list itself gets new messages a moment later.
    const end = this.items().length - 1;
    return !this.isOpening() && !this.hasNewer() && (this.list()?.lastIndex() ?? -1) >= end;
  });
  /** The latest messages are far away, or new ones out of view. */
  protected readonly isAway = computed(
    () =>
      this.hasNewer() || this.isFarFromEnd() || (this.isUnread() && !this.isOpening() && !this.isEndInView()),
  );

  private formerLast?: string;
  /** Before anything came in that has yet to be drawn. */
  private wasEndInView = false;
  private hadNewer = false;
  /** The id of a message that is being loaded to be shown. */
  private readonly awaited = signal<string | undefined>(undefined);

  constructor() {
    tellArrivals(
      computed(() => this.items().filter(({ elementIsNew }) => elementIsNew)),
      'SERVICE_WORKER.newMessages.n',
    );
    effect(() => (this.wasEndInView = this.isEndInView()));
    effect(() => {
      const [oldest] = this.items();
      const first = this.firstInView();
      const above = (first?.sequenceNumber ?? NaN) - (oldest?.sequenceNumber ?? NaN);
      const hasOlder = (oldest?.sequenceNumber ?? 1) > 1;
      if (hasOlder && above >= 0 && above < LEAD && !this.isLoadingRemote() && !this.hasFailed()) {
        untracked(() => this.loadMore.emit());
      }
    });
    effect(() => {
      const [first, last] = [this.firstInView(), this.lastInView()];
      this.unread();
      if (first && !this.isOpening()) {
        // What has no number yet is newer than all others.
        const [from, to] = [first.sequenceNumber ?? Infinity, last?.sequenceNumber ?? Infinity];
        untracked(() => this.unreadLines.pass(this.chatId(), from, to));
      }
    });
    afterRenderEffect(() => {
      const last = this.last();
      // A chat that is opened anew may show the same messages.
      this.isOpening();
      const hasList = !!this.list();
      const hasNewer = this.hasNewer();
      if (last && hasList) {
        untracked(() => this.follow(last));
        this.hadNewer = hasNewer;
      }
    });
    afterRenderEffect(() => {
      const awaited = this.awaited();
      const place = awaited ? this.items().findIndex(({ id }) => id === awaited) : -1;
      if (place >= 0) {
        untracked(() => {
          this.awaited.set(undefined);
          this.scrollToPlace(place);
        });
      }
    });
  }

  /** To be called before the chat, or another part of it, is opened. */
  reset(): void {
    this.isOpening.set(true);
    this.awaited.set(undefined);
    this.firstInView.set(undefined);
  }

  /** Keeps the end in sight when something below the messages grows. */
  scrollBottomIfNearBottom(): boolean {
    const scroller = this.scrollerComponent();
    const isNear = ContentComponent.bottomDistance(scroller.element) <= NEAR_END;
    if (isNear) {
      this.scrollToEnd();
    }
    return isNear;
  }

  /**
   * Whether what has just come in is brought into view. Goes by the message that was the last one: those that come in may be
   * higher than the view.
   */
  followsNews(): boolean {
    const former = this.items().findLast((message) => this.keyOf(message) === this.formerLast);
    const bubble = former && this.element.querySelector(`[id="${former.id}"]`);
    const view = this.scrollerComponent().element;
    const isNearEnd = () =>
      bubble
        ? bubble.getBoundingClientRect().bottom - view.getBoundingClientRect().bottom <= NEAR_END
        : // It has yet to be drawn, or to be drawn with the id that the server gave it.
          this.wasEndInView;
    return !this.hasNewer() && (this.isOpening() || isNearEnd());
  }

  /** Brings a message into view. One that is not there is loaded when it is near, or the chat opens at it. */
  scrollToMessage(message: Pick<QuotedMessage, 'id' | 'sequenceNumber'>): void {
    const place = this.items().findIndex(({ id, clientMessageId }) =>
      [id, clientMessageId].includes(message.id),
    );
    const number = message.sequenceNumber;
    const oldest = this.items()[0]?.sequenceNumber ?? Infinity;
    if (place >= 0) {
      this.scrollToPlace(place);
    } else if (number !== undefined && number < oldest && oldest - number < CHAT_JUMP_WINDOW) {
      this.awaited.set(message.id);
      this.feed.loadMessagesUpToIndex$(this.chatId(), oldest - number + CHAT_PAGE_SIZE, oldest).subscribe({
        error: () => {
          this.awaited.set(undefined);
          this.snackbars.dispatchError('CHAT.MEMBERS.error.default', { withTranslation: true });
        },
      });
    } else if (number !== undefined) {
      this.openAt(number + CHAT_INDEX_OFFSET);
    }
  }

  protected showLatest(): void {
    if (this.hasNewer()) {
      this.openAt();
    } else {
      this.scrollToEnd();
    }
  }

  protected loadNewer(): void {
    const last = this.last()?.sequenceNumber;
    if (last !== undefined && this.hasNewer() && !this.isLoadingRemote()) {
      this.loadNextMessages.emit(last + CHAT_PAGE_SIZE);
    }
  }

  private openAt(index?: number): void {
    void this.router.navigate([MESSAGES_ROUTE_NAME, this.chatId()], {
      queryParams: { index },
      // Nobody wants to come back to old messages on the way from the newest ones.
      replaceUrl: index === undefined,
      // The address may name the message already, and the reader have gone elsewhere since.
      onSameUrlNavigation: 'reload',
    });
  }

  private follow(last: ChatFeedItem): void {
    const isAnother = this.keyOf(last) !== this.formerLast;
    // What came in while the live channel was lost is followed too, but not a page that one has scrolled to.
    const isNews = isAnother && (last.elementIsNew || !this.hadNewer);
    const isFollowed = isNews && this.followsNews();
    this.formerLast = this.keyOf(last);
    if (this.isOpening()) {
      this.isOpening.set(false);
      this.scrollToStart();
    } else if (isFollowed || (isNews && last.elementIsNew && last.authorId === currentActor.id)) {
      this.scrollToEnd();
      slideUp(this.element.querySelectorAll('kavo-chat-message'));
    }
  }

  /** More than was asked for may be held, and is shown at once. */
  private scrollToStart(): void {
    const index = this.index();
    const place = index
      ? this.items().findLastIndex(({ sequenceNumber = index }) => sequenceNumber < index)
      : -1;
    if (place >= 0) {
      this.scrollToPlace(place);
    } else {
      this.scrollToEnd();
    }
  }

  private scrollToEnd(): void {
    this.list()?.scrollToIndex(this.items().length - 1);
  }

  private scrollToPlace(place: number): void {
    this.list()?.scrollToIndex(place);
  }
}
