import { type Provider } from '@angular/core';
import { provideOptimisticHandler } from '@kavo/core/pending-writes/optimistic-handler';
import { fromMessageDto } from '@kavo/model/chats/chat-message.mapper';
import { ChatWritesService } from './chat-writes.service';
import { ChatsActions } from './chats.actions';

export const chatWrites: Provider[] = [
  provideOptimisticHandler({
    submitCreator: ChatsActions.messageSubmitted,
    apiDependency: ChatWritesService,
    request: (message, writes) => writes.sendMessage(message),
    onSuccess: ({ chatId }, dto) => ChatsActions.messageUpserted({ chatId, message: fromMessageDto(dto) }),
    onFailure: (message) => ChatsActions.pendingMessageRemoved({ message }),
  }),
  provideOptimisticHandler({
    submitCreator: ChatsActions.deleteChatMessage,
    apiDependency: ChatWritesService,
    request: (address, writes) => writes.deleteMessage(address),
    onSuccess: ({ chatId }, dto) =>
      ChatsActions.chatMessageDeleted({ chatId, deletedMessage: fromMessageDto(dto) }),
    onFailure: (address) => ChatsActions.deleteChatMessageFailure(address),
  }),
  provideOptimisticHandler({
    submitCreator: ChatsActions.actorAddedReaction,
    apiDependency: ChatWritesService,
    request: (reaction, writes) => writes.addReaction(reaction),
    onFailure: (reaction) => ChatsActions.actorAddedReactionFailure(reaction),
  }),
  provideOptimisticHandler({
    submitCreator: ChatsActions.actorRemovedReaction,
    apiDependency: ChatWritesService,
    request: (reaction, writes) => writes.removeReaction(reaction),
    onFailure: (reaction) => ChatsActions.actorRemovedReactionFailure(reaction),
  }),
];
