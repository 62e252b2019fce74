import { Location } from '@angular/common';
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  computed,
  DestroyRef,
  inject,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import {
  ActivatedRoute,
  type ActivatedRouteSnapshot,
  NavigationEnd,
  NavigationSkipped,
  Router,
} from '@angular/router';
import { type ComposedMessage, FooterInputComponent } from '@kavo/content/composer/footer-input.component';
import { ContentAction } from '@kavo/content/camera/content-action';
import { AppHistory } from '@kavo/core/navigation/app-history';
import { MESSAGES_ROUTE_NAME, NavigationService } from '@kavo/core/navigation/navigation.service';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { toChatAttachment } from '@kavo/model/chats/chat-files';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { callLink } from '@kavo/platform/addresses/call-link';
import { ChatFeedFacade } from '@kavo/store/chats/chat-feed.facade';
import { type ChatFeedItem } from '@kavo/store/chats/chat-feed-items';
import { type ChatMetaData } from '@kavo/store/chats/chat-reference';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { type SubmittedMessage } from '@kavo/store/chats/submitted-message';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { type OpenDialog } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { DragAndDropOverlayComponent } from '@kavo/ui/files/drag-and-drop-overlay.component';
import { DragAndDropDirective } from '@kavo/ui/files/drag-and-drop.directive';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { OnSwipeDirective } from '@kavo/ui/gestures/on-swipe.directive';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { InitDeferLoadDirective } from '@kavo/ui/lists/init-defer-load.directive';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { UserDepartmentComponent } from '@kavo/ui/people/user-department.component';
import { UserNameComponent } from '@kavo/ui/people/user-name.component';
import { ProfileService } from '@kavo/users/profiles/profile.service';
import { distinctUntilChanged, filter, map, startWith, switchMap, tap } from 'rxjs';
import { GroupChatAvatarComponent } from '../info/group-chat-avatar.component';
import { GroupChatExitService } from '../info/group-chat-exit.service';
import { ParticipantCountComponent } from '../info/participant-count.component';
import { AnsweredMessage } from './answered-message';
import { ChatBannerComponent } from './chat-banner.component';
import { ChatFeedComponent } from './chat-feed.component';
import { ChatReading } from './chat-reading';
import { QuotedMessageComponent } from './quoted-message.component';

const POSITIVE_WHOLE_NUMBER = /^[1-9]\d*$/;

/** One chat: who is in it, its messages, and the field for the next one. */
@Component({
  selector: 'kavo-chat',
  imports: [
    ChatBannerComponent,
    ChatFeedComponent,
    ContentComponent,
    DragAndDropDirective,
    DragAndDropOverlayComponent,
    FooterInputComponent,
    GroupChatAvatarComponent,
    IconComponent,
    InitDeferLoadDirective,
    OnSwipeDirective,
    PageComponent,
    ParticipantCountComponent,
    QuotedMessageComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TranslatePipe,
    UserAvatarComponent,
    UserDepartmentComponent,
    UserNameComponent,
  ],
  providers: [AnsweredMessage, DragAndDropService],
  templateUrl: './chat.component.html',
  styleUrl: './chat.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatComponent {
  private readonly chats = inject(ChatsFacade);
  private readonly users = inject(UsersFacade);
  private readonly dialogs = inject(DialogService);
  private readonly profiles = inject(ProfileService);
  private readonly navigation = inject(NavigationService);
  private readonly location = inject(Location);
  private readonly exit = inject(GroupChatExitService);
  private readonly snackbars = inject(SnackbarService);
  private readonly changes = inject(ChangeDetectorRef);
  protected readonly feed = inject(ChatFeedFacade);
  protected readonly answered = inject(AnsweredMessage);
  protected readonly mode = ContentAction.ChatMessage;
  protected readonly attachmentsEnabled = inject(RuntimeConfigService).attachmentsInMessagesEnabled;
  protected readonly toAttachment = toChatAttachment;

  protected readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });
  protected readonly unreadChats = toSignal(this.chats.getAllMessagesUnreadCount());
  protected readonly isLoading = toSignal(this.feed.isLoadingRemote$, { requireSync: true });

  protected readonly chatId = signal('');
  protected readonly index = signal<number | undefined>(undefined);
  protected readonly chatWithMeText = signal<string | null>(null);
  protected readonly chat = signal<ChatMetaData | undefined>(undefined);
  protected readonly reference = computed(() => this.chat()?.reference);
  protected readonly partner = toSignal(
    toObservable(computed(() => this.reference()?.id ?? '')).pipe(
      switchMap((id) => this.users.getUserById(id)),
    ),
  );
  protected readonly callAddress = computed(() => {
    const reference = this.reference();
    const number = reference?.kind === 'private' && (reference.phoneNumber || reference.mobileNumber);
    return number ? callLink(number) : undefined;
  });
  protected readonly messages = viewChild(ChatFeedComponent);
  protected readonly reading = new ChatReading(this.chatId, this.messages);
  private readonly composer = viewChild.required(FooterInputComponent);
  private info?: OpenDialog;

  constructor() {
    const route = inject(ActivatedRoute);
    const router = inject(Router);
    const history = inject(AppHistory);
    router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        startWith(null),
        map(() => route.snapshot),
        // The navigation that has brought this screen may end only now.
        distinctUntilChanged(),
        tap((address) => this.open(address)),
        switchMap(() => this.chats.fetchChatMetaData$(this.chatId())),
        takeUntilDestroyed(),
      )
      .subscribe((chat) => {
        if (!chat) {
          this.sayRemoved();
          // Nobody can stay here, not even for a file that is on its way.
          history.setQuestion();
          // A step back would close a dialog instead, or leave the chats.
          void router.navigate([MESSAGES_ROUTE_NAME], { replaceUrl: true });
        } else if (chat.reference) {
          this.chat.set(chat);
        }
      });
    // Whoever chooses the chat that is open already wants to write there, too.
    router.events
      .pipe(
        filter((event) => event instanceof NavigationSkipped),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.composer().beginToWrite());
    inject(DestroyRef).onDestroy(() => this.close());

    // The composer has grown or shrunk by it.
    afterRenderEffect(() => {
      this.answered.chosen();
      untracked(() => this.messages()?.scrollBottomIfNearBottom());
    });

    // What could not be sent returns to the field, unless something else stands there.
    toObservable(computed(() => ({ chatId: this.chatId(), tries: this.composer().timesEmptied() })))
      .pipe(
        switchMap(({ chatId }) => this.feed.getRejectedMessages(chatId)),
        takeUntilDestroyed(),
      )
      .subscribe((rejected) =>
        rejected.forEach((message) => this.feed.giveBack(message, () => this.takeBack(message))),
      );
  }

  protected leave(): void {
    void this.navigation.navigateBackwards(MESSAGES_ROUTE_NAME);
  }

  protected openInfo(): void {
    const reference = this.reference();
    if (reference?.kind === 'private') {
      this.profiles.open(reference.id);
    } else if (reference?.kind === 'multi') {
      // Of two quick clicks the dialog that stays must be the one that is known here.
      this.info?.close();
      this.info = this.dialogs.modal(
        () => import('../info/chat-info.component').then((m) => m.ChatInfoComponent),
        reference.id,
        { autoHeight: true },
      );
    }
  }

  /** The next older page, or another try with the one that the address asks for. */
  protected loadMore(): void {
    const index = this.index();
    if (index !== undefined && !this.messages()?.items().length) {
      this.feed.loadBefore(index);
    } else {
      this.feed.loadMore();
    }
  }

  protected openQuote(message: ChatFeedItem): void {
    this.answered.choose(message);
    this.composer().focus();
  }

  protected send({ clientMessageId, text, attachments, mentions }: ComposedMessage): void {
    this.chats.sendMessage({
      clientMessageId,
      chatId: this.chatId(),
      body: text,
      files: attachments,
      mentions,
      quotedMessageId: this.answered.current()?.id,
    });
    this.answered.clear();
    if (this.index() !== undefined) {
      // The newest messages are shown from now on, also after a reload.
      this.index.set(undefined);
      this.clearQuery();
    }
  }

  private open({ params, queryParamMap }: ActivatedRouteSnapshot): void {
    const chatId = params['id'] as string;
    const index = queryParamMap.get('index') ?? '';
    const isNext = !!this.chatId();
    if (isNext) {
      this.close();
      this.messages()?.reset();
    }
    this.index.set(POSITIVE_WHOLE_NUMBER.test(index) ? Number(index) : undefined);
    this.chatId.set(chatId);
    this.chatWithMeText.set(queryParamMap.get('text'));
    if (this.chatWithMeText()) {
      // A reload must not put it in place of what has been written since.
      this.clearQuery();
    }
    void this.answered.open(chatId);
    this.feed.open(chatId, this.index());
    if (isNext) {
      // An Enter key may come before the next frame: it must not send the text of the former chat to this one.
      this.changes.detectChanges();
    }
  }

  private clearQuery(): void {
    this.location.replaceState(`${MESSAGES_ROUTE_NAME}/${this.chatId()}`);
  }

  /** Not to who has left by themselves, or has followed a link to a chat that is not theirs. */
  private sayRemoved(): void {
    const chatId = this.chatId();
    const reference = this.reference();
    if (reference?.kind === 'multi' && reference.id === chatId && !this.exit.isLeaving(chatId)) {
      this.snackbars.dispatchNeutral('GROUP.memberNoLonger', { withTranslation: true });
    }
  }

  private close(): void {
    this.reading.end();
    this.info?.close();
    this.feed.close();
  }

  /** What finds no room stays where it is, and tries again once the field is empty or the chat is opened anew. */
  private async takeBack(message: SubmittedMessage): Promise<boolean> {
    const { chatId, body: text, mentions, attachments } = message;
    const isBack = await this.composer().giveBack(chatId, { text, mentions, attachments });
    if (isBack) {
      this.answered.chooseAgain(message.quotedMessageId);
    }
    return isBack;
  }
}
