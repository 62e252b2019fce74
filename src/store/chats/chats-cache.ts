import { inject } from '@angular/core';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { type Chat } from '@kavo/model/chats/chat';
import { CHAT_CACHED_COUNT, LATEST_CHATS_COUNT } from '@kavo/model/chats/chat-paging';
import { mergeMessages, storedPage } from '@kavo/model/chats/held-messages';
import { submitMessage, withMessages } from './chat-changes';
import { ChatsActions } from './chats.actions';
import { ChatsBackendService } from './chats-backend.service';
import { chatsAdapter, type ChatListState } from './chats.state';

const mapChats = (state: ChatListState, map: (chat: Chat) => Chat | []): ChatListState =>
  chatsAdapter.setAll(Object.values(state.entities).flatMap((chat) => chat && map(chat)) as Chat[], state);

/**
 * Every change writes all chats, so only the latest have more than the list shows. Pending messages are kept by the queue
 * of writes.
 */
export function toCachedState(state: ChatListState): ChatListState {
  const latest = Object.values(state.entities)
    .sort((one, other) => (other?.updatedAtForSort ?? 0) - (one?.updatedAtForSort ?? 0))
    .slice(0, LATEST_CHATS_COUNT);
  return mapChats(state, (chat) =>
    withMessages(
      chat,
      storedPage(chat.chatMessages, undefined, latest.includes(chat) ? CHAT_CACHED_COUNT : 1),
    ),
  );
}

/** The state of the last visit, with what it could not send. Nobody waits for its translations any more. */
export function fromCachedState() {
  const backend = inject(ChatsBackendService);
  const writes = inject(OptimisticContentHandlerService);
  return async (cached: ChatListState): Promise<ChatListState> => {
    const unsent = await writes.listUnsent(ChatsActions.messageSubmitted);
    return mapChats(cached, (chat) => {
      if (!backend.isShown(chat)) {
        return [];
      }
      const messages = chat.chatMessages
        .filter(({ pending }) => !pending)
        .map((message) =>
          message.translation?.status === 'PENDING' ? { ...message, translation: undefined } : message,
        );
      const restored = withMessages({ ...chat, seenUpTo: undefined }, mergeMessages([], messages));
      return unsent.filter(({ chatId }) => chatId === chat.id).reduce(submitMessage, restored);
    });
  };
}
