import { currentActor } from '@kavo/core/sign-in/current-actor';
import { takeIds } from '@kavo/model/answers';
import { type Chat, type ChatMember } from '@kavo/model/chats/chat';
import {
  asDeletedChatMessage,
  asRestoredChatMessage,
  type ChatMessage,
} from '@kavo/model/chats/chat-message';
import { mergeMessages, newestNumber } from '@kavo/model/chats/held-messages';
import {
  addActorReaction,
  receiveReactions,
  removeActorReaction,
  restoreActorReaction,
} from '@kavo/model/reaction-changes';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  receiveMessage,
  receivePage,
  renewChat,
  seeMessages,
  submitMessage,
  takeMembers,
  withMessages,
} from './chat-changes';
import { ChatsActions, type MessageAddress } from './chats.actions';
import { CHATS_FEATURE_KEY, chatsAdapter, initialChatListState, type ChatListState } from './chats.state';

const change = (state: ChatListState, chatId: string, map: (chat: Chat) => Partial<Chat>): ChatListState => {
  const chat = state.entities[chatId];
  const changes = chat && map(chat);
  return changes && changes !== chat ? chatsAdapter.updateOne({ id: chatId, changes }, state) : state;
};

/** The only administrator can leave as soon as there is another one. */
const changeMembers = (
  state: ChatListState,
  chatId: string,
  asked: ChatMember[] = [],
  map: (members: ChatMember[]) => ChatMember[],
): ChatListState =>
  change(state, chatId, ({ members }) => ({ members: takeMembers(members, map(asked), asked) }));

const changeMessage = (
  state: ChatListState,
  { chatId, messageId }: MessageAddress,
  map: (message: ChatMessage) => Partial<ChatMessage>,
): ChatListState =>
  change(state, chatId, (chat) => {
    const place = chat.chatMessages.findLastIndex(({ id }) => id === messageId);
    const message = chat.chatMessages[place];
    return message
      ? withMessages(chat, chat.chatMessages.with(place, { ...message, ...map(message) }))
      : chat;
  });

/** What is deleted also vanishes from the answers that quote it. */
const changeDeletion = (
  state: ChatListState,
  address: MessageAddress,
  map: (message: ChatMessage) => Partial<ChatMessage>,
  deleted = true,
): ChatListState =>
  change(changeMessage(state, address, map), address.chatId, (chat) =>
    chat.chatMessages.some(({ quotedMessage }) => quotedMessage?.id === address.messageId)
      ? withMessages(
          chat,
          chat.chatMessages.map((message) =>
            message.quotedMessage?.id === address.messageId
              ? { ...message, quotedMessage: { ...message.quotedMessage, deleted } }
              : message,
          ),
        )
      : chat,
  );

/** Also one of a page that was never asked for, or is on its way and has it as it was. */
const hold = (state: ChatListState, message: ChatMessage): ChatListState =>
  change(state, message.chatId, (chat) =>
    (message.sequenceNumber ?? Infinity) < newestNumber(chat.chatMessages)
      ? withMessages(chat, mergeMessages(chat.chatMessages, [message]))
      : chat,
  );

const reducer = createReducer(
  initialChatListState,
  on(ChatsActions.storeLoadedFromCache, ({ isOutdated }, { loadedState }) => ({
    ...loadedState,
    isOutdated,
    isInitialized: true,
  })),
  on(ChatsActions.chatsRequested, (state) => ({ ...state, isLoading: true })),
  on(ChatsActions.chatsFailed, (state) => ({ ...state, isLoading: false, hasFailed: true })),
  on(RealTimeActions.socketOpened, ChatsActions.chatsOutdated, (state) => ({ ...state, isOutdated: true })),
  on(ChatsActions.chatsLoaded, (state, { chats, asked, askedMessages }) => {
    const listed = new Map(chats.map((chat) => [chat.id, chat]));
    const ids = takeIds(Object.keys(state.entities), [...listed.keys()], Object.keys(asked));
    return chatsAdapter.setAll(
      ids.flatMap((id) => {
        const [held, chat] = [state.entities[id], listed.get(id)];
        return chat ? renewChat(held ?? chat, chat, asked[id], askedMessages) : (held ?? []);
      }),
      { ...state, isFresh: true, isLoading: false, isOutdated: false, hasFailed: false },
    );
  }),

  on(
    ChatsActions.actorCreatedChat,
    RealTimeActions.chatCreated,
    RealTimeActions.actorAddedToChat,
    (state, { chat }) => chatsAdapter.addOne(withMessages(chat, chat.chatMessages), state),
  ),
  on(ChatsActions.chatDeleted, (state, { chatId }) => chatsAdapter.removeOne(chatId, state)),
  on(RealTimeActions.chatDeleted, RealTimeActions.actorRemovedFromChat, (state, { chat }) =>
    chatsAdapter.removeOne(chat.id, state),
  ),
  on(ChatsActions.chatInfoUpdated, (state, { chatId, chatName, avatar }) =>
    change(state, chatId, () => ({ title: chatName, avatar })),
  ),
  on(RealTimeActions.chatUpdated, (state, { chat: { id, title, avatar, updatedAt } }) =>
    change(state, id, () => ({ title, avatar, updatedAt })),
  ),
  on(RealTimeActions.chatMembersUpdated, (state, { chat: { id, members } }) =>
    change(state, id, () => ({ members })),
  ),
  on(ChatsActions.userUpdated, (state, { params: { chatId, memberId, role }, asked }) =>
    changeMembers(state, chatId, asked, (members) =>
      members.map((member) => (member.memberId === memberId ? { ...member, role } : member)),
    ),
  ),
  on(ChatsActions.userRemoved, (state, { params: { chatId, memberIds }, asked }) =>
    changeMembers(state, chatId, asked, (members) =>
      members.filter(({ memberId }) => !memberIds.includes(memberId)),
    ),
  ),
  on(ChatsActions.usersAdded, (state, { params: { chatId, memberIds }, asked }) =>
    changeMembers(state, chatId, asked, (members) => [
      ...members.filter(({ memberId }) => !memberIds.includes(memberId)),
      ...memberIds.map((memberId) => ({ memberId, role: 'user' as const, deleted: false })),
    ]),
  ),
  on(ChatsActions.groupChatMuted, (state, { chatId, notificationOff }) =>
    change(state, chatId, () => ({ notificationOff })),
  ),
  on(ChatsActions.chatArchived, (state, { chatId, isArchived }) =>
    change(state, chatId, () => ({ isArchived })),
  ),
  on(RealTimeActions.changeChatMemberSettings, (state, { chatId, notificationOff, isArchived }) =>
    change(state, chatId, () => ({ notificationOff, isArchived })),
  ),
  on(ChatsActions.markChatAsSeen, (state, { chatId }) =>
    change(state, chatId, (chat) => seeMessages(chat, newestNumber(chat.chatMessages))),
  ),
  on(RealTimeActions.chatLastSeen, (state, { chat: { id, lastSequenceNumber } }) =>
    change(state, id, (chat) => seeMessages(chat, lastSequenceNumber)),
  ),

  on(
    ChatsActions.remoteContentLoaded,
    ChatsActions.indexContentLoaded,
    ChatsActions.recoverContentLoaded,
    (state, { chatId, items, asked }) => change(state, chatId, (chat) => receivePage(chat, items, asked)),
  ),
  on(ChatsActions.messageSubmitted, ChatsActions.messageOnItsWay, (state, { type: _, ...message }) =>
    change(state, message.chatId, (chat) => submitMessage(chat, message)),
  ),
  on(RealTimeActions.messageCreated, ChatsActions.messageUpserted, (state, { message }) =>
    change(state, message.chatId, (chat) => receiveMessage(chat, message)),
  ),
  on(ChatsActions.pendingMessageRemoved, (state, { message }) => ({
    ...change(state, message.chatId, (chat) =>
      withMessages(
        chat,
        chat.chatMessages.filter(({ id }) => id !== message.clientMessageId),
      ),
    ),
    // Whether a group chat is still there, and the user in it, is known once the list has come.
    isLoading: state.isLoading || state.entities[message.chatId]?.isPrivate === false,
  })),
  on(RealTimeActions.messageUpdated, (state, { message }) =>
    changeMessage(state, { chatId: message.chatId, messageId: message.id }, ({ reactions, deleted }) => ({
      ...message,
      reactions,
      deleted,
    })),
  ),

  on(ChatsActions.deleteChatMessage, (state, address) =>
    changeDeletion(state, address, asDeletedChatMessage),
  ),
  on(ChatsActions.deleteChatMessageFailure, (state, address) =>
    changeDeletion(state, address, asRestoredChatMessage, false),
  ),
  on(ChatsActions.chatMessageDeleted, RealTimeActions.messageDeleted, (state, { deletedMessage }) =>
    changeDeletion(
      hold(state, deletedMessage),
      { chatId: deletedMessage.chatId, messageId: deletedMessage.id },
      () => asDeletedChatMessage(deletedMessage),
    ),
  ),

  on(ChatsActions.actorAddedReaction, (state, { reaction, ...address }) =>
    changeMessage(state, address, ({ reactions }) => ({ reactions: addActorReaction(reactions, reaction) })),
  ),
  on(ChatsActions.actorRemovedReaction, (state, { reaction, ...address }) =>
    changeMessage(state, address, ({ reactions }) => ({
      reactions: removeActorReaction(reactions, reaction),
    })),
  ),
  on(ChatsActions.actorAddedReactionFailure, (state, { reaction, former, ...address }) =>
    changeMessage(state, address, ({ reactions }) => ({
      reactions: restoreActorReaction(reactions, reaction, former),
    })),
  ),
  on(ChatsActions.actorRemovedReactionFailure, (state, { reaction, ...address }) =>
    changeMessage(state, address, ({ reactions }) => ({
      reactions: restoreActorReaction(reactions, undefined, reaction),
    })),
  ),
  on(
    RealTimeActions.updateReactionsOnMessages,
    RealTimeActions.removeReactionsOnMessages,
    (state, { type, reaction }) =>
      changeMessage(state, reaction, ({ reactions }) => ({
        reactions: receiveReactions(
          reactions,
          reaction,
          currentActor.id,
          type === RealTimeActions.removeReactionsOnMessages.type,
        ),
      })),
  ),

  on(ChatsActions.translateMessage, (state, address) =>
    changeMessage(state, address, () => ({ translation: { status: 'PENDING' } })),
  ),
  on(ChatsActions.updateTranslateMessageStatus, (state, { status, ...address }) =>
    changeMessage(state, address, () => ({ translation: { status } })),
  ),
  on(ChatsActions.translateMessageComplete, (state, { body, language, ...address }) =>
    changeMessage(state, address, () => ({
      translation: { id: address.messageId, body, language, status: 'SUCCESS', showTranslation: true },
    })),
  ),
  on(ChatsActions.updateShowTranslation, (state, { showTranslation, ...address }) =>
    changeMessage(state, address, ({ translation }) => ({
      translation: translation && { ...translation, showTranslation },
    })),
  ),
);

export const chatsFeature = createFeature({
  name: CHATS_FEATURE_KEY,
  reducer,
  extraSelectors: ({ selectIds, selectEntities, selectIsFresh, selectIsOutdated, selectHasFailed }) => {
    const selectAll = createSelector(selectIds, selectEntities, (ids, chats) =>
      ids.flatMap((id) => chats[id] ?? []),
    );
    /** As the inbox shows them: a private chat begins with its first message. */
    const selectOrdered = createSelector(selectAll, (chats) =>
      chats
        .filter(({ latestMessage, isPrivate }) => latestMessage || !isPrivate)
        .sort((one, other) => other.updatedAtForSort - one.updatedAtForSort),
    );
    /** Nobody finds what is hidden; a new message brings it back. */
    const selectUnread = createSelector(selectAll, (chats): Record<string, true> =>
      Object.fromEntries(
        chats
          .filter(({ unreadCount, isArchived }) => unreadCount > 0 && !isArchived)
          .map(({ id }) => [id, true]),
      ),
    );
    return {
      selectIsSettled: createSelector(
        selectIsFresh,
        selectHasFailed,
        (isFresh, hasFailed) => isFresh || hasFailed,
      ),
      selectIsUnreadKnown: createSelector(
        selectIsOutdated,
        selectHasFailed,
        (isOutdated, hasFailed) => !isOutdated || hasFailed,
      ),
      selectAll,
      selectOrdered,
      selectFirstId: createSelector(
        selectOrdered,
        (chats) => chats.find(({ isArchived }) => !isArchived)?.id,
      ),
      selectUnread,
      /** Of chats, not of messages. */
      selectUnreadCount: createSelector(selectUnread, (unread) => Object.keys(unread).length),
    };
  },
});
