import { type Provider } from '@angular/core';
import { provideOptimisticHandler, whenTold } from '@kavo/core/pending-writes/optimistic-handler';
import { fromMessageDto } from '@kavo/model/chats/chat-message.mapper';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { ChatsActions } from './chats.actions';

/** The queue runs from the start, the chats come when they are needed. */
const apiDependency = {
  load: () => import('./late-chats').then(({ ChatWritesService }) => ChatWritesService),
};
const subject = ({ chatId }: { chatId: string }) => `chat:${chatId}`;
const reactions = ({ messageId }: { messageId: string }) => ({ id: messageId, fields: ['reactions'] });

export const chatWrites: Provider[] = [
  provideOptimisticHandler({
    submitCreator: ChatsActions.messageSubmitted,
    subject,
    text: ({ body, mentions }) =>
      mentions.reduce((text, { id, name }) => text.replaceAll(`@${id}`, name), body),
    apiDependency,
    request: (message, writes) => writes.createMessage(message),
    createdId: ({ message_id: id }) => id,
    createdBy: [
      whenTold(RealTimeActions.messageCreated, ({ message }) => [message]),
      whenTold(ChatsActions.remoteContentLoaded, ({ items }) => items),
      whenTold(ChatsActions.indexContentLoaded, ({ items }) => items),
      whenTold(ChatsActions.recoverContentLoaded, ({ items }) => items),
    ],
    onSuccess: ({ chatId }, dto) => ChatsActions.messageUpserted({ chatId, message: fromMessageDto(dto) }),
    onFailure: (message, error) => ChatsActions.pendingMessageRemoved({ message, error }),
  }),
  provideOptimisticHandler({
    submitCreator: ChatsActions.deleteChatMessage,
    subject,
    changes: ({ messageId }) => ({ id: messageId, fields: ['deleted'] }),
    isRemoval: true,
    apiDependency,
    request: (address, writes) => writes.deleteMessage(address),
    onSuccess: ({ chatId }, dto) =>
      ChatsActions.chatMessageDeleted({ chatId, deletedMessage: fromMessageDto(dto) }),
    onFailure: (address, error) => ChatsActions.deleteChatMessageFailure({ ...address, error }),
  }),
  provideOptimisticHandler({
    submitCreator: ChatsActions.actorAddedReaction,
    subject,
    changes: reactions,
    apiDependency,
    request: (reaction, writes) => writes.addReaction(reaction),
    onFailure: (reaction, error) => ChatsActions.actorAddedReactionFailure({ ...reaction, error }),
  }),
  provideOptimisticHandler({
    submitCreator: ChatsActions.actorRemovedReaction,
    subject,
    changes: reactions,
    isRemoval: true,
    apiDependency,
    request: (address, writes) => writes.removeReaction(address),
    onFailure: (reaction, error) => ChatsActions.actorRemovedReactionFailure({ ...reaction, error }),
  }),
];
