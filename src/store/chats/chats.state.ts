import { type Chat } from '@kavo/model/chats/chat';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';

export const CHATS_FEATURE_KEY = 'chat';

/** The chats of the signed-in user, each with the messages that are held of it. */
export interface ChatListState extends EntityState<Chat> {
  /** Somebody waits for the list. */
  isLoading: boolean;
  /** The server has sent the list since the page was loaded. */
  isFresh: boolean;
  /** Things may have happened that nobody has told of: the list has yet to come, the live channel has only just opened, or one was away without it. */
  isOutdated: boolean;
  /** It cannot be loaded for long, or was refused. */
  hasFailed: boolean;
  /** The cached copy has been read. */
  isInitialized: boolean;
}

export const chatsAdapter = createEntityAdapter<Chat>();

export const initialChatListState: ChatListState = chatsAdapter.getInitialState({
  isLoading: true,
  isFresh: false,
  isOutdated: true,
  hasFailed: false,
  isInitialized: false,
});
