import { inject, Injectable } from '@angular/core';
import { ChatsApiService } from '@kavo/core-api/chats/chats-api.service';
import { type ChatMemberDTO, type UpdatedChatDTO } from '@kavo/core-api/chats/chats.dto';
import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Asked, note } from '@kavo/model/answers';
import { type Chat, type ChatMemberUser, personInRow } from '@kavo/model/chats/chat';
import { type ChatMessage } from '@kavo/model/chats/chat-message';
import { fromMessageDto } from '@kavo/model/chats/chat-message.mapper';
import { CHAT_PAGE_SIZE } from '@kavo/model/chats/chat-paging';
import {
  fromChatDto,
  fromChatListEntryDto,
  fromChatMemberDto,
  fromChatWithMembersDto,
} from '@kavo/model/chats/chat.mapper';
import {
  type GroupChatInput,
  toChatMembersAddDto,
  toGroupChatCreationDto,
  toPrivateChatCreationDto,
} from '@kavo/model/chats/chat.requests';
import { readAll } from '@kavo/model/read-all';
import { readCursor } from '@kavo/model/read-cursor';
import { Store } from '@ngrx/store';
import { defer, EMPTY, map, type Observable } from 'rxjs';
import { splitSearchTerm } from '../users/users.facade';
import { type LoadedChats, type LoadedMessages } from './chats.actions';
import { chatsFeature } from './chats.reducer';

export interface ChatMembersQuery {
  chatId?: string;
  count: number;
  after?: string | null;
  searchTerm?: string | null;
  adminsFirst?: boolean;
  /** "ALL" also brings people outside the chat; they have no role. */
  filter?: 'MEMBER' | 'ALL';
}

interface MessagesQuery {
  count?: number;
  /** Both exclusive. */
  before?: number;
  after?: number;
}

/** Requests whose answers are for the asking screen; the store learns of them by actions. */
@Injectable({ providedIn: 'root' })
export class ChatsBackendService {
  private readonly api = inject(ChatsApiService);
  private readonly config = inject(RuntimeConfigService);
  private readonly writes = inject(OptimisticContentHandlerService);
  private readonly chats = inject(Store).selectSignal(chatsFeature.selectEntities);

  isShown({ isPrivate }: Chat): boolean {
    return isPrivate || !!this.config.groupChatEnabled;
  }

  /** All of them, each with its latest message. */
  getChats(): Observable<LoadedChats> {
    return defer(() => {
      const held = this.chats();
      const latest = Object.values(held).flatMap(
        (chat) => chat?.chatMessages.findLast(({ pending }) => !pending) ?? [],
      );
      const asked = { asked: note(held), askedMessages: this.note(latest) };
      return this.api.getChats().pipe(
        map((dtos) => readAll(dtos, fromChatListEntryDto).filter((chat) => this.isShown(chat))),
        map((chats) => ({
          ...asked,
          chats,
          requestUserIds: chats.map((chat) => personInRow(chat, currentActor.id ?? '')),
        })),
      );
    });
  }

  getMembers(query: ChatMembersQuery): Observable<{ members: ChatMemberUser[]; cursor: CursorDTO }> {
    const { chatId, count, after, searchTerm, adminsFirst = false, filter = 'MEMBER' } = query;
    return chatId
      ? this.api
          .getChatMembersV2(
            chatId,
            count,
            after,
            'FIRSTNAME',
            splitSearchTerm(searchTerm),
            filter,
            adminsFirst,
          )
          .pipe(
            map(({ members, cursor }) => ({
              members: readAll(members, fromChatMemberDto),
              cursor: readCursor(cursor),
            })),
          )
      : EMPTY;
  }

  createPrivateChat(userId: string): Observable<Chat> {
    return this.api.createChat(toPrivateChatCreationDto(userId)).pipe(map(fromChatWithMembersDto));
  }

  createGroupChat(chat: GroupChatInput): Observable<Chat> {
    return this.api.createChat(toGroupChatCreationDto(chat)).pipe(map(fromChatWithMembersDto));
  }

  updateChat$(chatId: string, changes: UpdatedChatDTO): Observable<Chat> {
    return this.api.updateChat(chatId, changes).pipe(map(fromChatDto));
  }

  addMembers$(params: { chatId: string; memberIds: string[] }): Observable<ChatMemberDTO[]> {
    return this.api.updateChatMembers(params.chatId, toChatMembersAddDto(params));
  }

  /** Without a cursor the newest ones. */
  getMessages(
    chatId: string,
    { count = CHAT_PAGE_SIZE, before, after }: MessagesQuery,
  ): Observable<LoadedMessages & { hasMore: boolean }> {
    return defer(() => {
      const asked = this.note(this.chats()[chatId]?.chatMessages ?? []);
      return this.api.getChatMessages(chatId, count, before, after).pipe(
        map(({ messages, cursor }) => {
          const items = readAll(messages, fromMessageDto).sort(
            (one, other) => (one.sequenceNumber ?? 0) - (other.sequenceNumber ?? 0),
          );
          return {
            chatId,
            asked,
            items,
            hasMore: readCursor(cursor).has_more,
            requestUserIds: [...new Set(items.map(({ authorId }) => authorId))],
          };
        }),
      );
    });
  }

  private note(messages: readonly ChatMessage[]): Asked<ChatMessage> {
    return note(Object.fromEntries(messages.map((message) => [message.id, message])), (id) =>
      this.writes.fieldsUnderWay<ChatMessage>(id),
    );
  }
}
