import { inject, Injectable } from '@angular/core';
import { ChatsApiService } from '@kavo/core-api/chats/chats-api.service';
import { type ChatMemberDTO, type UpdatedChatDTO } from '@kavo/core-api/chats/chats.dto';
import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { retryHttp } from '@kavo/core/http/retry-http';
import { type Chat, type ChatMemberUser } from '@kavo/model/chats/chat';
import { fromMessageDto } from '@kavo/model/chats/chat-message.mapper';
import { CHAT_PAGE_SIZE } from '@kavo/model/chats/chat-paging';
import { fromChatDto, fromChatMemberDto, fromChatWithMembersDto } from '@kavo/model/chats/chat.mapper';
import {
  type GroupChatInput,
  toChatMembersAddDto,
  toGroupChatCreationDto,
  toPrivateChatCreationDto,
} from '@kavo/model/chats/chat.requests';
import { readAll } from '@kavo/model/read-all';
import { Store } from '@ngrx/store';
import { defer, EMPTY, map, type Observable } from 'rxjs';
import { splitSearchTerm } from '../users/users.facade';
import { type LoadedMessages } from './chats.actions';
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
  private readonly chats = inject(Store).selectSignal(chatsFeature.selectEntities);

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
          .pipe(map(({ members, cursor }) => ({ members: readAll(members, fromChatMemberDto), cursor })))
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

  /** Without a cursor the newest ones. Each try notes anew what is held. */
  getMessages(
    chatId: string,
    { count = CHAT_PAGE_SIZE, before, after }: MessagesQuery,
  ): Observable<LoadedMessages & { hasMore: boolean }> {
    return defer(() => {
      const asked = this.chats()[chatId]?.chatMessages ?? [];
      return this.api.getChatMessages(chatId, count, before, after).pipe(
        map(({ messages, cursor }) => {
          const items = readAll(messages, fromMessageDto).sort(
            (one, other) => (one.sequenceNumber ?? 0) - (other.sequenceNumber ?? 0),
          );
          return {
            chatId,
            asked,
            items,
            hasMore: cursor.has_more,
            requestUserIds: [...new Set(items.map(({ authorId }) => authorId))],
          };
        }),
      );
    }).pipe(retryHttp());
  }
}
