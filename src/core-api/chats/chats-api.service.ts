import { Injectable } from '@angular/core';
import { type ReactionTypeCoreApiModel } from '../reaction.dto';
import { CoreApiService } from '../request/core-api.service';
import {
  MEMBERS,
  PAGE,
  REACTING_USERS,
  type Members,
  type Page,
  type ReactingUsers,
} from '../request/list-queries';
import { JSON_OR_TEXT } from '../request/operation';
import { type TranslationCreationDTO } from '../translation.dto';
import { type UserReactionsPageDTO } from '../users/users.dto';
import {
  type ChatCreationDTO,
  type ChatDTO,
  type ChatMemberDTO,
  type ChatMembersPageDTO,
  type ChatOverviewDTO,
  type ChatWithMembersDTO,
  type CreateChatMessageDTO,
  type MessageDTO,
  type MessagesPageDTO,
  type MessageTranslationDTO,
  type UpdateChatMemberDTO,
  type UpdateChatMemberSettingsDTO,
  type UpdatedChatDTO,
  type UpdateLastSeenDTO,
} from './chats.dto';

@Injectable({ providedIn: 'root' })
export class ChatsApiService extends CoreApiService {
  readonly addMessageReaction = this.operation<
    [chatId: string, messageId: string, reactionType: ReactionTypeCoreApiModel, body?: unknown],
    unknown
  >(
    'POST /api/v1/chats/{chatId}/messages/{messageId}/reactions/{reactionType:ReactionTypeCoreApiModel}/@me',
    { body: 'body?', accept: [] },
  );

  readonly createChat = this.operation<[chat: ChatCreationDTO], ChatWithMembersDTO>('POST /api/v1/chats', {
    body: 'chatCreationDTOCoreApiModel',
  });

  readonly createMessageForChat = this.operation<[chatId: string, message: CreateChatMessageDTO], MessageDTO>(
    'POST /api/v1/chats/{chatId}/messages',
    { body: 'createChatMessageDTOCoreApiModel' },
  );

  readonly deleteChat = this.operation<[chatId: string], unknown>('DELETE /api/v1/chats/{chatId}');

  readonly deleteChatMessage = this.operation<[chatId: string, messageId: string], MessageDTO>(
    'DELETE /api/v1/chats/{chatId}/messages/{messageId}',
  );

  readonly getChat = this.operation<[chatId: string], ChatWithMembersDTO>('GET /api/v1/chats/{chatId}');

  readonly getChatMembersV2 = this.operation<[chatId: string, ...Members], ChatMembersPageDTO>(
    'GET /api/v1/chats/{chatId}/members-v2',
    { query: MEMBERS },
  );

  readonly getChatMessageReactions = this.operation<
    [chatId: string, messageId: string, ...ReactingUsers],
    UserReactionsPageDTO
  >('GET /api/v1/chats/{chatId}/messages/{messageId}/reactions/users', { query: REACTING_USERS });

  readonly getChatMessages = this.operation<[chatId: string, ...Page], MessagesPageDTO>(
    'GET /api/v1/chats/{chatId:string}/messages',
    { query: PAGE },
  );

  readonly getChats = this.operation<[], ChatOverviewDTO[]>('GET /api/v1/chats');

  readonly lastSeenForChat = this.operation<[chatId: string, seen: UpdateLastSeenDTO], unknown>(
    'POST /api/v1/chats/{chatId}/last-seen',
    { body: 'updateLastSeenDTOCoreApiModel' },
  );

  readonly leaveChat = this.operation<[chatId: string], unknown>('DELETE /api/v1/chats/{chatId}/members/@me');

  readonly removeMessageReaction = this.operation<[chatId: string, messageId: string], unknown>(
    'DELETE /api/v1/chats/{chatId}/messages/{messageId}/reactions/@me',
    { accept: [] },
  );

  readonly translateMessage = this.operation<
    [chatId: string, messageId: string, translation: TranslationCreationDTO],
    MessageTranslationDTO
  >('POST /api/v1/chats/{chatId}/messages/{messageId}/translations', {
    body: 'translationCreationDTOCoreApiModel',
    accept: JSON_OR_TEXT,
  });

  readonly updateChat = this.operation<[chatId: string, changes: UpdatedChatDTO], ChatDTO>(
    'PUT /api/v1/chats/{chatId}',
    { body: 'updatedChatDTOCoreApiModel' },
  );

  readonly updateChatMemberSettings = this.operation<
    [chatId: string, changes: UpdateChatMemberSettingsDTO],
    unknown
  >('PATCH /api/v1/chats/{chatId}/member-settings/@me', { body: 'updateChatMemberSettingsDTOCoreApiModel' });

  readonly updateChatMembers = this.operation<
    [chatId: string, changes: UpdateChatMemberDTO[]],
    ChatMemberDTO[]
  >('PATCH /api/v1/chats/{chatId}/members', { body: 'updateChatMemberDTOCoreApiModel' });
}
