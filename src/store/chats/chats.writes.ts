import { type Provider } from '@angular/core';
import { ChatsApiService } from '@kavo/core-api/chats/chats-api.service';
import { provideOptimisticHandler, whenTold } from '@kavo/core/pending-writes/optimistic-handler';
import { fromMessageDto } from '@kavo/model/chats/chat-message.mapper';
import { toChatMessageCreationDto } from '@kavo/model/chats/chat.requests';
import { mapReactionTypeToDto } from '@kavo/model/reactions';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { ChatsActions } from './chats.actions';

const subject = ({ chatId }: { chatId: string }) => `chat:${chatId}`;
const reactions = ({ messageId }: { messageId: string }) => ({ id: messageId, fields: ['reactions'] });

export const chatWrites: Provider[] = [
  provideOptimisticHandler({
    submitCreator: ChatsActions.messageSubmitted,
    subject,
    text: ({ body, mentions }) =>
      mentions.reduce((text, { id, name }) => text.replaceAll(`@${id}`, name), body),
    apiDependency: ChatsApiService,
    request: (message, api) => api.createMessageForChat(message.chatId, toChatMessageCreationDto(message)),
    createdId: ({ message_id: id }) => id,
    createdBy: [
      whenTold(RealTimeActions.messageCreated, ({ message }) => [message]),
      whenTold(ChatsActions.remoteContentLoaded, ({ items }) => items),
      whenTold(ChatsActions.indexContentLoaded, ({ items }) => items),
      whenTold(ChatsActions.recoverContentLoaded, ({ items }) => items),
    ],
    onSuccess: ({ chatId }, dto) => ChatsActions.messageUpserted({ chatId, message: fromMessageDto(dto) }),
    onFailure: (message) => ChatsActions.pendingMessageRemoved({ message }),
  }),
  provideOptimisticHandler({
    submitCreator: ChatsActions.deleteChatMessage,
    subject,
    changes: ({ messageId }) => ({ id: messageId, fields: ['deleted'] }),
    isRemoval: true,
    apiDependency: ChatsApiService,
    request: ({ chatId, messageId }, api) => api.deleteChatMessage(chatId, messageId),
    onSuccess: ({ chatId }, dto) =>
      ChatsActions.chatMessageDeleted({ chatId, deletedMessage: fromMessageDto(dto) }),
    onFailure: (address, error) => ChatsActions.deleteChatMessageFailure({ ...address, error }),
  }),
  provideOptimisticHandler({
    submitCreator: ChatsActions.actorAddedReaction,
    subject,
    changes: reactions,
    apiDependency: ChatsApiService,
    request: ({ chatId, messageId, reaction }, api) =>
      api.addMessageReaction(chatId, messageId, mapReactionTypeToDto(reaction)),
    onFailure: (reaction, error) => ChatsActions.actorAddedReactionFailure({ ...reaction, error }),
  }),
  provideOptimisticHandler({
    submitCreator: ChatsActions.actorRemovedReaction,
    subject,
    changes: reactions,
    isRemoval: true,
    apiDependency: ChatsApiService,
    request: ({ chatId, messageId }, api) => api.removeMessageReaction(chatId, messageId),
    onFailure: (reaction, error) => ChatsActions.actorRemovedReactionFailure({ ...reaction, error }),
  }),
];
