import { type ChatMessage } from '@kavo/model/chats/chat-message';
import { CHAT_PAGE_SIZE } from '@kavo/model/chats/chat-paging';
import { endOfRun, messagesBetween, newestNumber } from '@kavo/model/chats/held-messages';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createFeatureSelector, createReducer, createSelector, on } from '@ngrx/store';
import { firstUnread } from './chat-changes';
import { ChatsActions } from './chats.actions';
import { chatsFeature } from './chats.reducer';

type ChatFeedRequestStatus =
  | 'NotAsked'
  /** An older page is on its way. */
  | 'RequestData'
  | 'HasMore'
  | 'EndReached';

/** Which of the held messages of a chat are shown. The messages themselves stay with their chat. */
export interface ChatFeedState {
  currentChatId: string | null;
  /** The number of the oldest message shown; pages only lower it. */
  cursor: number | null;
  /** The number of the newest message shown, or nothing when all that come in are. */
  newest: number | null;
  /** The page that is on its way ends before it. */
  requestedIndex: number | null;
  requestStatus: ChatFeedRequestStatus;
  /** The first or an older page cannot be loaded for long, or is refused. */
  hasFailed: boolean;
  /** The same for a newer page. */
  hasNewerFailed: boolean;
  /** Older pages come from the held messages until the server has renewed those. */
  source: 'cache' | 'remote';
  /** The client ids of messages that were sent or came in while the chat was open; the ids of those that have none. */
  newMessageIds: string[];
  /** The newest number of which the server has told, or nothing before it has renewed what was held when the chat was opened. */
  renewedUpTo: number | null;
}

const initialState: ChatFeedState = {
  currentChatId: null,
  cursor: null,
  newest: null,
  requestedIndex: null,
  requestStatus: 'NotAsked',
  hasFailed: false,
  hasNewerFailed: false,
  source: 'cache',
  newMessageIds: [],
  renewedUpTo: null,
};

const ofOpenChat =
  <Payload extends { chatId: string }>(
    map: (state: ChatFeedState, payload: Payload) => Partial<ChatFeedState>,
  ) =>
  (state: ChatFeedState, payload: Payload): ChatFeedState =>
    payload.chatId === state.currentChatId ? { ...state, ...map(state, payload) } : state;

const addNew = (state: ChatFeedState, chatId: string, id: string): ChatFeedState =>
  chatId === state.currentChatId && !state.newMessageIds.includes(id)
    ? { ...state, newMessageIds: [...state.newMessageIds, id] }
    : state;

/** The first answer brings what was there before the chat was opened, a later one what the live channel has missed. */
function renew(
  { newest, newMessageIds, renewedUpTo }: ChatFeedState,
  { items }: ReturnType<typeof ChatsActions.recoverContentLoaded>,
): Partial<ChatFeedState> {
  if (newest !== null) {
    return { source: 'remote' };
  }
  const missed = items.filter(({ sequenceNumber = 0 }) => sequenceNumber > (renewedUpTo ?? Infinity));
  return {
    source: 'remote',
    newMessageIds: [
      ...new Set([...newMessageIds, ...missed.map(({ id, clientMessageId }) => clientMessageId ?? id)]),
    ],
    renewedUpTo: Math.max(renewedUpTo ?? 0, numberOf(items.at(-1), 0)),
  };
}

/** A page that touches what is shown extends it; otherwise it takes its place. */
function showPageAtIndex(
  state: ChatFeedState,
  page: ReturnType<typeof ChatsActions.indexContentLoaded>,
): Partial<ChatFeedState> {
  if (page.items.length === 0) {
    return { requestedIndex: null };
  }
  const { cursor, newest, requestStatus } = state;
  const oldest = numberOf(page.items[0], page.before);
  const isJoined = cursor !== null && page.before >= cursor && oldest <= (newest ?? Infinity) + 1;
  return {
    requestedIndex: null,
    source: 'remote',
    hasNewerFailed: false,
    ...(isJoined
      ? {
          cursor: Math.min(cursor, oldest),
          newest: newest === null || page.newest === null ? null : Math.max(newest, page.newest),
          requestStatus,
        }
      : {
          cursor: oldest,
          newest: page.newest,
          requestStatus: page.hasMore ? 'HasMore' : 'EndReached',
          hasFailed: false,
        }),
  };
}

const numberOf = (message: ChatMessage | undefined, fallback: number) => message?.sequenceNumber ?? fallback;

const reducer = createReducer(
  initialState,
  on(ChatsActions.chatSelected, (state, { chatId }) => ({
    ...initialState,
    currentChatId: chatId,
    newMessageIds: chatId === state.currentChatId ? state.newMessageIds : [],
  })),
  on(ChatsActions.chatUnselected, () => initialState),
  on(ChatsActions.contentRequested, (state) =>
    // What is older than a page is known once the page is there.
    state.requestStatus === 'EndReached' || (state.cursor === null && state.requestedIndex !== null)
      ? state
      : { ...state, requestStatus: 'RequestData' as const, hasFailed: false },
  ),
  on(ChatsActions.contentForMessage, (state, { index }) => ({
    ...state,
    requestedIndex: index,
    hasFailed: state.cursor !== null && state.hasFailed,
    hasNewerFailed: false,
  })),
  on(
    ChatsActions.localContentLoaded,
    ofOpenChat((_, { newCursor, isPageComplete }) => ({
      cursor: newCursor,
      requestStatus: newCursor === 1 ? 'EndReached' : isPageComplete ? 'HasMore' : 'RequestData',
    })),
  ),
  on(
    ChatsActions.remoteContentLoaded,
    ofOpenChat(({ cursor }, { items: [oldest], before, hasMore }) =>
      // One that does not touch what is shown was asked for before the chat was opened at another place.
      cursor !== null && before >= cursor
        ? {
            cursor: Math.min(cursor, numberOf(oldest, cursor)),
            requestStatus: hasMore ? 'HasMore' : 'EndReached',
            hasFailed: false,
          }
        : {},
    ),
  ),
  on(ChatsActions.indexContentLoaded, ofOpenChat(showPageAtIndex)),
  on(ChatsActions.recoverContentLoaded, ofOpenChat(renew)),
  on(
    ChatsActions.contentFailed,
    ofOpenChat(({ cursor, requestStatus }, { index }) =>
      index === undefined
        ? { requestStatus: requestStatus === 'RequestData' ? 'HasMore' : requestStatus, hasFailed: true }
        : { requestedIndex: null, ...(cursor === null ? { hasFailed: true } : { hasNewerFailed: true }) },
    ),
  ),
  on(ChatsActions.messageSubmitted, (state, { chatId, clientMessageId }) =>
    addNew(state, chatId, clientMessageId),
  ),
  on(RealTimeActions.messageCreated, (state, { message: { chatId, id, clientMessageId } }) =>
    addNew(state, chatId, clientMessageId ?? id),
  ),
);

export const chatFeedFeature = createFeature({ name: 'chat-feed', reducer });

export const selectChatFeedState = createFeatureSelector<ChatFeedState>(chatFeedFeature.name);

const selectOpenChat = createSelector(
  chatsFeature.selectEntities,
  chatFeedFeature.selectCurrentChatId,
  (chats, chatId) => chats[chatId ?? ''],
);

const selectHeldMessages = createSelector(selectOpenChat, (chat) => chat?.chatMessages ?? []);

/** The messages of the open chat that are shown, the pending ones last. */
export const selectChatFeed = createSelector(
  selectHeldMessages,
  chatFeedFeature.selectCursor,
  chatFeedFeature.selectNewest,
  (held, cursor, newest) => (cursor === null ? [] : messagesBetween(held, cursor, newest)),
);

/** What is shown ends before the newest message. */
export const selectHasNewer = createSelector(
  selectHeldMessages,
  chatFeedFeature.selectNewest,
  (held, newest) => newest !== null && newest < newestNumber(held),
);

/** The number after which messages are missing among those shown, or nothing when they are complete. */
export const selectGap = createSelector(selectChatFeed, chatFeedFeature.selectCursor, (shown, cursor) =>
  cursor === null ? null : endOfRun(shown, cursor - 1),
);

export const selectIsLoadingRemoteFeed = createSelector(
  chatFeedFeature.selectRequestStatus,
  chatFeedFeature.selectRequestedIndex,
  (status, index) => status === 'RequestData' || index !== null,
);

/** Something is shown, and no other page is on its way. */
export const selectIsSettled = createSelector(
  chatFeedFeature.selectCursor,
  selectIsLoadingRemoteFeed,
  (cursor, isLoading) => cursor !== null && !isLoading,
);

/** What is unread in the open chat. */
export interface ChatNews {
  chatId: string;
  /** The number of the first of these messages. */
  first: number;
  count: number;
  /** Nothing is counted, but only because the user has written since, perhaps on another device. */
  isReadAssumed: boolean;
}

/** Nothing while messages are still to come among those: of more than a page the newest page is enough. */
export const selectNews = createSelector(
  selectOpenChat,
  chatFeedFeature.selectCursor,
  chatFeedFeature.selectRequestStatus,
  chatFeedFeature.selectRenewedUpTo,
  (chat, cursor, status, renewedUpTo): ChatNews | null => {
    if (!chat || cursor === null) {
      return null;
    }
    const { id: chatId, chatMessages, unreadCount: count, isReadAssumed = false } = chat;
    const first = firstUnread(chat);
    const wanted = Math.max(first, newestNumber(chatMessages) - CHAT_PAGE_SIZE + 1);
    const isBegun = cursor <= wanted || status === 'EndReached';
    // What the server has told of and is missing all the same cannot be read.
    const isComplete = endOfRun(chatMessages, Math.max(wanted - 1, cursor - 1, renewedUpTo ?? 0)) === null;
    return isBegun && isComplete ? { chatId, first, count, isReadAssumed } : null;
  },
);
