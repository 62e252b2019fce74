import { type Provider } from '@angular/core';
import { provideOptimisticHandler } from '@kavo/core/pending-writes/optimistic-handler';
import { fromMessageDto } from '@kavo/model/chats/chat-message.mapper';
import { ChatWritesService } from './chat-writes.service';
import { ChatsActions } from './chats.actions';

const subject = ({ chatId }: { chatId: string }) => `chat:${chatId}`;
const reactions = ({ messageId }: { messageId: string }) => ({ id: messageId, fields: ['reactions'] });

export const chatWrites: Provider[] = [
  provideOptimisticHandler({
    submitCreator: ChatsActions.messageSubmitted,
    subject,
    apiDependency: ChatWritesService,
    request: (message, writes) => writes.sendMessage(message),
    onSuccess: ({ chatId }, dto) => ChatsActions.messageUpserted({ chatId, message: fromMessageDto(dto) }),
    onFailure: (message) => ChatsActions.pendingMessageRemoved({ message }),
  }),
  provideOptimisticHandler({
    submitCreator: ChatsActions.deleteChatMessage,
    subject,
    changes: ({ messageId }) => ({ id: messageId, fields: ['deleted'] }),
    apiDependency: ChatWritesService,
    request: (address, writes) => writes.deleteMessage(address),
    onSuccess: ({ chatId }, dto) =>
      ChatsActions.chatMessageDeleted({ chatId, deletedMessage: fromMessageDto(dto) }),
    onFailure: (address) => ChatsActions.deleteChatMessageFailure(address),
  }),
  provideOptimisticHandler({
    submitCreator: ChatsActions.actorAddedReaction,
    subject,
    changes: reactions,
    apiDependency: ChatWritesService,
    request: (reaction, writes) => writes.addReaction(reaction),
    onFailure: (reaction) => ChatsActions.actorAddedReactionFailure(reaction),
  }),
  provideOptimisticHandler({
    submitCreator: ChatsActions.actorRemovedReaction,
    subject,
    changes: reactions,
    apiDependency: ChatWritesService,
    request: (reaction, writes) => writes.removeReaction(reaction),
    onFailure: (reaction) => ChatsActions.actorRemovedReactionFailure(reaction),
  }),
];
