import { type Asked } from '@kavo/model/answers';
import { type SrcSetImage } from '@kavo/model/attachments/src-set';
import { type Chat, type ChatMember, type ChatMemberRole } from '@kavo/model/chats/chat';
import { type ChatMessage } from '@kavo/model/chats/chat-message';
import { type ReactionType } from '@kavo/model/reactions';
import { type TranslationStatus } from '@kavo/model/translation-status';
import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import { type ChatListState } from './chats.state';
import { type SubmittedMessage } from './submitted-message';

export interface MessageAddress {
  chatId: string;
  messageId: string;
}

export interface MessageReaction extends MessageAddress {
  reaction: ReactionType;
  /** What the user had chosen before. */
  former?: ReactionType;
}

interface Refusal {
  error: unknown;
}

interface MemberRoleUpdate {
  params: { chatId: string; memberId: string; role: ChatMemberRole };
}

interface MembersChange {
  params: { chatId: string; memberIds: string[] };
}

interface DoneChange {
  /** The members that were held when the server was asked. */
  asked?: ChatMember[];
}

/** All chats as the server lists them. */
export interface LoadedChats {
  chats: Chat[];
  /** What was held when the server was asked, and the latest messages then. */
  asked: Asked<Chat>;
  askedMessages: Asked<ChatMessage>;
  requestUserIds: (string | null | undefined)[];
}

/** Messages as the server has sent them. */
export interface LoadedMessages {
  chatId: string;
  items: ChatMessage[];
  /** What was held when the server was asked. */
  asked: Asked<ChatMessage>;
  /** The authors; the users store asks for them. */
  requestUserIds: string[];
}

/** The messages before a number. */
interface LoadedPage extends LoadedMessages {
  before: number;
  /** Whether there are older ones. */
  hasMore: boolean;
}

const list = createActionGroup({
  source: 'Store / Chats',
  events: {
    'Chats Requested': emptyProps(),
    'Chats Outdated': emptyProps(),
    'Chats Failed': emptyProps(),
    'Actor created chat': props<{ chat: Chat }>(),
    'Chat Info Updated': props<{ chatId: string; chatName: string; avatar?: SrcSetImage }>(),
    'Chat Deleted': props<{ chatId: string }>(),
    'Mark Chat As Seen': props<{ chatId: string }>(),
    'Mute GroupChat': props<{ chatId: string; notificationOff: boolean }>(),
    'GroupChat Muted': props<{ chatId: string; notificationOff: boolean }>(),
    'Archive Chat': props<{ chatId: string; isArchived: boolean }>(),
    'Chat archived': props<{ chatId: string; isArchived: boolean }>(),
    'Update User': props<MemberRoleUpdate>(),
    'User Updated': props<MemberRoleUpdate & DoneChange>(),
    'User Update Error': props<MemberRoleUpdate & Refusal>(),
    'Remove User From Group': props<MembersChange>(),
    'User Removed': props<MembersChange & DoneChange>(),
    'User Remove Error': props<MembersChange & Refusal>(),
    'Users Added': props<MembersChange & DoneChange>(),
  },
});

const feed = createActionGroup({
  source: 'Store / Chats',
  events: {
    'Chat Selected': props<{ chatId: string }>(),
    'Chat Unselected': emptyProps(),
    'Content Requested': emptyProps(),
    'Remote Content Loaded': props<LoadedPage>(),
    'Recover Content Loaded': props<LoadedMessages>(),
    /** With the index of a page that was to end before it. */
    'Content Failed': props<{ chatId: string; index?: number }>(),
  },
});

const messages = createActionGroup({
  source: 'Store / Chats',
  events: {
    'Message Submitted': props<SubmittedMessage>(),
    /** This page is about to send it: its own, or one that a closed page has left. */
    'Message On Its Way': props<SubmittedMessage>(),
    'Message Upserted': props<{ chatId: string; message: ChatMessage }>(),
    'Pending Message Removed': props<{ message: SubmittedMessage } & Refusal>(),
    'Delete Chat Message': props<MessageAddress>(),
    'Delete Chat Message Failure': props<MessageAddress & Refusal>(),
    'Chat Message Deleted': props<{ chatId: string; deletedMessage: ChatMessage }>(),
    'Actor Added Reaction': props<MessageReaction>(),
    'Actor Added Reaction Failure': props<MessageReaction & Refusal>(),
    'Actor Removed Reaction': props<MessageReaction>(),
    'Actor Removed Reaction Failure': props<MessageReaction & Refusal>(),
  },
});

export const ChatsActions = {
  ...list,
  storeLoadedFromCache: createAction(
    '[Store / Chats] Loaded from Cache',
    props<{ loadedState: ChatListState }>(),
  ),
  chatsLoaded: createAction('[Store / Chats] Loaded', props<LoadedChats>()),

  ...feed,
  /** The page that ends before the index. */
  contentForMessage: createAction(
    '[Store / Chats] Content For Message Requested',
    props<{ index: number }>(),
  ),
  localContentLoaded: createAction(
    '[Store / Chat Feed] Local Content Loaded Into Feed',
    props<{
      chatId: string;
      /** The number of the oldest message to show. */
      newCursor: number;
      /** Whether the server is asked for the rest of the page. */
      isPageComplete: boolean;
    }>(),
  ),
  indexContentLoaded: createAction(
    '[Store / Chats] Remote Index Content Loaded',
    props<LoadedPage & { newest: number | null }>(),
  ),

  ...messages,
  translateMessage: createAction(
    '[Store/Chat] Translate Chat Message',
    props<MessageAddress & { language: string }>(),
  ),
  updateTranslateMessageStatus: createAction(
    '[API/Chat] Update Translate Chat Message Status',
    props<MessageAddress & { status: TranslationStatus }>(),
  ),
  translateMessageComplete: createAction(
    '[API/Chat] Translate Chat Message Complete',
    props<MessageAddress & { body: string; language: string }>(),
  ),
  updateShowTranslation: createAction(
    '[Store/Chats] Update Show Translation',
    props<MessageAddress & { showTranslation: boolean }>(),
  ),
};
