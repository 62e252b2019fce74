import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { MentionsService } from '@kavo/content/mentions/mentions.service';
import { MessageComponent } from '@kavo/content/messages/message.component';
import { messageOptions } from '@kavo/content/messages/message-options';
import { copyToClipboard } from '@kavo/core/native-shell/copy-to-clipboard';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type QuotedMessage } from '@kavo/model/chats/chat-message';
import { type ReactionType } from '@kavo/model/reactions';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { type ChatFeedItem } from '@kavo/store/chats/chat-feed-items';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { canTranslate } from '@kavo/store/translations/target-language';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { ProfileService } from '@kavo/users/profiles/profile.service';
import { filter } from 'rxjs';

/** One message of a chat and what one can do with it. */
@Component({
  selector: 'kavo-chat-message',
  imports: [MessageComponent, TranslatePipe],
  template: `
    <kavo-message
      markByActor
      [id]="message().id"
      [class.ends-run]="message().showUserAvatar"
      [message]="message()"
      [withAvatarGutter]="isMultiUserContext()"
      [showSenderName]="isByOther() && (isFirst() || !!message().showUserName)"
      [showSenderAvatar]="isByOther() && !!message().showUserAvatar"
      [deletedPlaceholder]="'CHAT.feed.messageDeleted' | translate"
      [showTranslateButton]="showTranslateButton()"
      [translatedMessage]="message().translation"
      [showQuotedMessageButton]="true"
      [options]="options()"
      (optionChosen)="choose($event)"
      (openAuthorProfile)="profiles.open(message().authorId)"
      (openProfile)="profiles.open($event)"
      (showQuotedMessage)="reply.emit()"
      (quotedMessageClick)="quoteClick.emit($event)"
      (toggleShowTranslation)="toggleTranslation($event)"
      (addReaction)="react($event)"
      (toggleReactionList)="openReactionList()"
    />
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatMessageComponent {
  readonly message = input.required<ChatFeedItem>();
  /** In a group one has to tell who writes. */
  readonly isMultiUserContext = input(false, { transform: booleanAttribute });
  /** Whether it is the first one that is shown. */
  readonly isFirst = input(false);
  readonly reply = output();
  readonly quoteClick = output<QuotedMessage>();

  private readonly chats = inject(ChatsFacade);
  private readonly dialogs = inject(DialogService);
  private readonly mentions = inject(MentionsService);
  private readonly runtimeConfig = inject(RuntimeConfigService);
  protected readonly profiles = inject(ProfileService);

  private readonly isOwn = computed(() => this.message().authorId === currentActor.id);
  protected readonly isByOther = computed(() => this.isMultiUserContext() && !this.isOwn());
  protected readonly showTranslateButton = computed(
    () => this.runtimeConfig.messageTranslationEnabled && canTranslate(this.message().language),
  );
  protected readonly options = computed(() =>
    messageOptions({
      copy: !!this.message().body,
      // On a desktop there is a button for it.
      reply: isMobileDevice() || isNativeApp,
      delete:
        this.runtimeConfig.deletionOfCommentsAndMessagesEnabled && this.isOwn() && !this.message().pending,
    }),
  );

  protected choose(action: string): void {
    const { body, mentions } = this.message();
    if (action === 'copy') {
      void copyToClipboard(this.mentions.replaceMentionedUserIdsWithUsernames(body, mentions) ?? '');
    } else if (action === 'reply') {
      this.reply.emit();
    } else {
      this.delete();
    }
  }

  protected react(type: ReactionType): void {
    const { id, chatId, reactions } = this.message();
    const isGiven = reactions.some(({ reactionType, byActor }) => byActor && reactionType === type);
    this.chats.addReaction(type, !isGiven, id, chatId);
  }

  protected toggleTranslation(show: boolean): void {
    const { id, chatId, translation } = this.message();
    if (translation?.status === 'SUCCESS') {
      this.chats.updateShowTranslation(chatId, show, id);
    } else {
      this.chats.translate(chatId, id);
    }
  }

  protected openReactionList(): void {
    const { id, chatId, reactions } = this.message();
    this.dialogs.modal(
      () =>
        import('@kavo/users/reactions/user-list-reactions.component').then(
          (m) => m.UserListReactionsComponent,
        ),
      { requestParams: { id, chatId }, reaction: reactions, facade: this.chats },
    );
  }

  private delete(): void {
    const { id, chatId } = this.message();
    this.dialogs
      .confirm$({
        titleText: 'CHAT.delete.dialog.title',
        contentText: 'CHAT.delete.dialog.content_v2',
        confirmButtonText: 'CHAT.delete.dialog.confirm',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.chats.deleteChatMessageById(chatId, id));
  }
}
