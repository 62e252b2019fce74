import { inject, Injectable } from '@angular/core';
import { MessagePreview } from '@kavo/content/messages/message-preview';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Chat, chatPartnerId, isGroupChat } from '@kavo/model/chats/chat';
import { type ChatMessage } from '@kavo/model/chats/chat-message';
import { isNormalUser, type User } from '@kavo/model/users/user';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import {
  combineLatest,
  map,
  merge,
  type Observable,
  shareReplay,
  skip,
  skipWhile,
  takeWhile,
  throttleTime,
} from 'rxjs';
import { type InboxInfo, type InboxItem, type LastMessagePreview } from './inbox-item';

type Users = Partial<Record<string, User>>;

/** In milliseconds. A reload of the chats or a run of messages changes them many times at once. */
const REBUILD_PERIOD = 100;

const isEmpty = ({ length }: readonly Chat[]) => length === 0;

/** The chats as the inbox shows them, the latest first. */
@Injectable({ providedIn: 'root' })
export class InboxService {
  private readonly preview = inject(MessagePreview);
  private readonly chats$ = inject(ChatsFacade).getOrderedChats();

  readonly orderedChats$: Observable<InboxItem[]> = combineLatest([
    // The first chats are there at once, or the inbox would say that there are none; only changes wait for each other.
    merge(
      this.chats$.pipe(takeWhile(isEmpty, true)),
      this.chats$.pipe(
        skipWhile(isEmpty),
        skip(1),
        throttleTime(REBUILD_PERIOD, undefined, { leading: false, trailing: true }),
      ),
    ),
    inject(UsersFacade).getUserDictionary(),
  ]).pipe(
    map(([chats, users]) => chats.map((chat) => this.resolveInboxByChatId(chat, users))),
    shareReplay({ bufferSize: 1, refCount: true }),
  );

  resolveInboxByChatId(chat: Chat, users: Users): InboxItem {
    const { id, unreadCount, isArchived, latestMessage, updatedAtForSort } = chat;
    const isGroup = isGroupChat(chat);
    return {
      id,
      info: isGroup ? this.resolveInboxInfoForGroup(chat) : this.resolveInboxInfoForPrivate(chat, users),
      unreadCount,
      timestamp: new Date(latestMessage?.updatedAt ?? updatedAtForSort),
      lastMessage: this.resolveLastMessage(latestMessage, users[latestMessage?.authorId ?? '']),
      notificationOff: isGroup && !!chat.notificationOff,
      isArchived,
      chat,
    };
  }

  resolveInboxInfoForGroup({ id, title }: Chat): InboxInfo {
    return { kind: 'multi', chatId: id, name: title };
  }

  resolveInboxInfoForPrivate({ members }: Chat, users: Users): InboxInfo {
    const userId = chatPartnerId(members, currentActor.id ?? '');
    const partner = users[userId ?? ''];
    return { kind: 'private', userId, name: isNormalUser(partner) ? partner.displayName : undefined };
  }

  resolveLastMessage(message: ChatMessage | undefined, author: User | undefined): LastMessagePreview {
    if (!message) {
      return { kind: 'notExisting' };
    }
    if (message.deleted) {
      return { kind: 'deleted' };
    }
    const previewText = this.preview.textOf(message);
    if (message.authorId === currentActor.id) {
      return { kind: 'byActor', previewText };
    }
    return isNormalUser(author)
      ? { kind: 'byOther', previewText, authorName: author.firstName }
      : { kind: 'byDeleted', previewText, isUnknown: !author };
  }
}
