import {
  type ChatDTO,
  type ChatMemberDTO,
  type ChatMembersPageDTO,
  type ChatOverviewDTO,
  type ChatWithMembersDTO,
  type MessageDTO,
  type MessagesPageDTO,
  type MessageTranslationDTO,
} from '../../../src/core-api/chats/chats.dto';
import { type ReactionTypeCoreApiModel } from '../../../src/core-api/reaction.dto';
import { type UserReactionsPageDTO } from '../../../src/core-api/users/users.dto';
import { type Answer } from '../../http/answer';
import { routes } from '../../http/routes';

export const chatRoutes = routes({
  'GET /api/v1/chats': ({ actor, company }): ChatOverviewDTO[] => company.chats.list(actor),
  'POST /api/v1/chats': ({ actor, body, company }): ChatWithMembersDTO => company.chats.create(actor, body()),
  'GET /api/v1/chats/{chatId}': ({ actor, params, company }): ChatWithMembersDTO =>
    company.chats.withMembers(company.chats.chatFor(actor, params.chatId)),
  'PUT /api/v1/chats/{chatId}': ({ actor, params, body, company }): ChatDTO =>
    company.chats.change(actor, params.chatId, body()),
  'DELETE /api/v1/chats/{chatId}': ({ actor, params, company }): void =>
    company.chats.delete(actor, params.chatId),

  'GET /api/v1/chats/{chatId}/members-v2': ({ actor, params, query, company }): ChatMembersPageDTO =>
    company.chats.membersPage(actor, params.chatId, query),
  'PATCH /api/v1/chats/{chatId}/members': ({ actor, params, body, company }): ChatMemberDTO[] =>
    company.chats.changeMembers(actor, params.chatId, body()),
  'DELETE /api/v1/chats/{chatId}/members/@me': ({ actor, params, company }): void =>
    company.chats.leave(actor, params.chatId),
  'PATCH /api/v1/chats/{chatId}/member-settings/@me': ({ actor, params, body, company }): void =>
    company.chats.changeSettings(actor, params.chatId, body()),
  'POST /api/v1/chats/{chatId}/last-seen': ({ actor, params, body, company }): void =>
    company.chats.see(actor, params.chatId, body()),

  'GET /api/v1/chats/{chatId}/messages': ({ actor, params, query, company }): MessagesPageDTO =>
    company.chats.messages.page(actor, params.chatId, query),
  'POST /api/v1/chats/{chatId}/messages': ({ actor, params, body, company }): MessageDTO =>
    company.chats.messages.write(actor, params.chatId, body()),
  'DELETE /api/v1/chats/{chatId}/messages/{id}': ({ actor, params, company }): MessageDTO =>
    company.chats.messages.delete(actor, params.chatId, params.id),
  'POST /api/v1/chats/{chatId}/messages/{id}/translations': ({
    actor,
    params,
    body,
    company,
  }): MessageTranslationDTO | Answer =>
    company.chats.messages.translate(actor, params.chatId, params.id, body()),

  'GET /api/v1/chats/{chatId}/messages/{id}/reactions/users': ({
    actor,
    params,
    query,
    company,
  }): UserReactionsPageDTO => company.chats.messages.reactingUsers(actor, params.chatId, params.id, query),
  'POST /api/v1/chats/{chatId}/messages/{id}/reactions/{type}/@me': ({ actor, params, company }): void =>
    company.chats.messages.react(actor, params.chatId, params.id, params.type as ReactionTypeCoreApiModel),
  'DELETE /api/v1/chats/{chatId}/messages/{id}/reactions/@me': ({ actor, params, company }): void =>
    company.chats.messages.takeReactionBack(actor, params.chatId, params.id),
});
