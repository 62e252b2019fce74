import { inject, Injectable } from '@angular/core';
import { ChatsApiService } from '@kavo/core-api/chats/chats-api.service';
import { type UpdatedChatDTO } from '@kavo/core-api/chats/chats.dto';
import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type Chat, type ChatMemberRole, type ChatMemberUser, chatPartnerId } from '@kavo/model/chats/chat';
import { type GroupChatInput } from '@kavo/model/chats/chat.requests';
import { newestNumber } from '@kavo/model/chats/held-messages';
import { type Mention } from '@kavo/model/mentions/mention';
import { actorReaction } from '@kavo/model/reaction-changes';
import { mapReactionTypeToDto, type ReactionType } from '@kavo/model/reactions';
import { readAll } from '@kavo/model/read-all';
import { readCursor } from '@kavo/model/read-cursor';
import { type Translation } from '@kavo/model/translation';
import { isNormalUser, type User } from '@kavo/model/users/user';
import { mapReactionUser } from '@kavo/model/users/user.mapper';
import { generateUuid } from '@kavo/platform/text/uuid';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { Store } from '@ngrx/store';
import {
  combineLatest,
  defer,
  distinctUntilChanged,
  first,
  map,
  type Observable,
  of,
  switchMap,
  tap,
} from 'rxjs';
import { registerLate } from '../register-late';
import { browserTargetLanguage } from '../translations/target-language';
import { splitSearchTerm, UsersFacade } from '../users/users.facade';
import { type ChatMetaData, toChatMetaData } from './chat-reference';
import { ChatsActions } from './chats.actions';
import { type ChatMembersQuery, ChatsBackendService } from './chats-backend.service';
import { chatsFeature } from './chats.reducer';
import { provideChatsStore } from './provide-chats-store';

interface NewMessage {
  clientMessageId?: string;
  chatId: string;
  /** Holds "@" and the user's id for each mention. */
  body: string;
  files: AttachmentFile[];
  mentions: Mention[];
  quotedMessageId?: string;
}

/**
 * The chats of the signed-in user. It loads them and keeps them up to date from when it is first asked for; what belongs to
 * the first screen asks `ChatCountsService` instead. What is shown of the open one is in `ChatFeedFacade`.
 */
@Injectable({ providedIn: 'root' })
export class ChatsFacade {
  private readonly store = inject(Store);
  private readonly api = inject(ChatsApiService);
  private readonly backend = inject(ChatsBackendService);
  private readonly users = inject(UsersFacade);
  private readonly held = this.store.selectSignal(chatsFeature.selectEntities);

  constructor() {
    registerLate(provideChatsStore());
  }

  /** In the order of the inbox. */
  getOrderedChats(): Observable<Chat[]> {
    return this.store.select(chatsFeature.selectOrdered);
  }

  getChatById(chatId: string): Observable<Chat | undefined> {
    return this.store.select((state) => chatsFeature.selectEntities(state)[chatId]);
  }

  getFirstChatIdInList(): Observable<string | undefined> {
    return this.store.select(chatsFeature.selectFirstId);
  }

  /** How many chats have something unread. */
  getAllMessagesUnreadCount(): Observable<number> {
    return this.store.select(chatsFeature.selectUnreadCount);
  }

  getUnreadChats(): Observable<Record<string, true>> {
    return this.store.select(chatsFeature.selectUnread);
  }

  /** The chats of the last visit have been read. */
  isInitialized(): Observable<boolean> {
    return this.store.select(chatsFeature.selectIsInitialized);
  }

  isFresh(): Observable<boolean> {
    return this.store.select(chatsFeature.selectIsFresh);
  }

  isLoading(): Observable<boolean> {
    return this.store.select(chatsFeature.selectIsLoading);
  }

  /** False while the list is on its way that tells what was read on other devices. */
  isUnreadKnown(): Observable<boolean> {
    return this.store.select(chatsFeature.selectIsUnreadKnown);
  }

  hasFailed(): Observable<boolean> {
    return this.store.select(chatsFeature.selectHasFailed);
  }

  /** The server has sent the list or failed to: whoever waits for it goes on with what is held. */
  isSettled(): Observable<boolean> {
    return this.store.select(chatsFeature.selectIsSettled);
  }

  requestChats(): void {
    this.store.dispatch(ChatsActions.chatsRequested());
  }

  /** Emits once the server has sent the list anew or failed to. */
  reloadChats(): Observable<unknown> {
    return defer(() => {
      this.requestChats();
      return this.isLoading().pipe(first((isLoading) => !isLoading));
    });
  }

  fetchChatMetaData$(chatId: string): Observable<ChatMetaData | null> {
    return combineLatest([this.getChatById(chatId), this.users.getUserDictionary()]).pipe(
      map(([chat, users]) => toChatMetaData(chat, users, actorId())),
      distinctUntilChanged<ChatMetaData | null>(deepEqual),
    );
  }

  /** The title of a group, or who the other one is. */
  getChatNameById$(chatId: string): Observable<string | null | undefined> {
    return combineLatest([this.getChatById(chatId), this.users.getUserDictionary()]).pipe(
      map(([chat, users]) => {
        const partner = users[chatPartnerId(chat?.members, actorId()) ?? ''];
        return chat?.isPrivate ? (isNormalUser(partner) ? partner.displayName : undefined) : chat?.title;
      }),
      distinctUntilChanged(),
    );
  }

  /** 0 for a chat without messages. */
  getLastSequenceNumberByChatId(chatId: string): Observable<number> {
    return this.getChatById(chatId).pipe(
      map((chat) => newestNumber(chat?.chatMessages ?? [])),
      distinctUntilChanged(),
    );
  }

  markChatAsSeen(chatId: string): void {
    this.store.dispatch(ChatsActions.markChatAsSeen({ chatId }));
  }

  muteGroupChat(chatId: string, notificationOff: boolean): void {
    this.store.dispatch(ChatsActions.muteGroupChat({ chatId, notificationOff }));
  }

  archiveChat(chatId: string, isArchived: boolean): void {
    this.store.dispatch(ChatsActions.archiveChat({ chatId, isArchived }));
  }

  /** Gives a group chat another name or picture. A failure is for the caller to show. */
  updateChat(chatId: string, changes: UpdatedChatDTO): Observable<unknown> {
    return this.backend.updateChat$(chatId, changes).pipe(
      tap(({ title, avatar, updatedAt }) => {
        // The live channel may have told of a later change already.
        if (!(Date.parse(this.held()[chatId]?.updatedAt ?? '') > Date.parse(updatedAt))) {
          this.store.dispatch(ChatsActions.chatInfoUpdated({ chatId, chatName: title ?? '', avatar }));
        }
      }),
    );
  }

  /** A failure is for the caller to show. */
  leaveChatById(chatId: string): Observable<unknown> {
    return this.api.leaveChat(chatId).pipe(tap(() => this.forget(chatId)));
  }

  deleteChatById(chatId: string): Observable<unknown> {
    return this.api.deleteChat(chatId).pipe(tap(() => this.forget(chatId)));
  }

  /** Takes a chat from the list that is no longer the user's. */
  forget(chatId: string): void {
    this.store.dispatch(ChatsActions.chatDeleted({ chatId }));
  }

  /**
   * The one chat with somebody, new if there is none. Whether there is one is known once the server has sent the list. A
   * refusal is for the caller to show.
   */
  createPrivateChat(user: User): Observable<Chat> {
    return combineLatest([this.store.select(chatsFeature.selectAll), this.isSettled()]).pipe(
      map(([chats, isSettled]) => ({
        isSettled,
        chat: chats.find(
          ({ isPrivate, members }) => isPrivate && chatPartnerId(members, actorId()) === user.id,
        ),
      })),
      first(({ chat, isSettled }) => !!chat || isSettled),
      switchMap(({ chat }) => (chat ? of(chat) : this.openPrivateChat(user))),
    );
  }

  createGroupChat(chat: GroupChatInput): Observable<string> {
    return this.backend.createGroupChat(chat).pipe(
      tap((created) => this.store.dispatch(ChatsActions.actorCreatedChat({ chat: created }))),
      map(({ id }) => id),
    );
  }

  updateUserRole(params: { chatId: string; memberId: string; role: ChatMemberRole }): void {
    this.store.dispatch(ChatsActions.updateUser({ params }));
  }

  removeUserFromGroup(params: { chatId: string; memberIds: string[] }): void {
    this.store.dispatch(ChatsActions.removeUserFromGroup({ params }));
  }

  /** A failure is for the caller to show. */
  addUsersToGroup(params: { chatId: string; memberIds: string[] }): Observable<unknown> {
    return defer(() => {
      const asked = this.held()[params.chatId]?.members;
      return this.backend
        .addMembers$(params)
        .pipe(tap(() => this.store.dispatch(ChatsActions.usersAdded({ params, asked }))));
    });
  }

  /** Whom one may mention in the chat. */
  getUsersForMentions({ id, ...query }: Omit<ChatMembersQuery, 'chatId'> & { id?: string }): Observable<{
    users: ChatMemberUser[];
    cursor: CursorDTO;
  }> {
    return this.backend.getMembers({ ...query, chatId: id }).pipe(
      tap(({ members }) => {
        const partner = members.length === 2 && members.find((member) => member.id !== actorId());
        if (partner) {
          this.users.upsertUser(partner);
        }
      }),
      map(({ members, cursor }) => ({ users: members, cursor })),
    );
  }

  sendMessage({
    clientMessageId = generateUuid(),
    chatId,
    body,
    files,
    mentions,
    quotedMessageId,
  }: NewMessage): void {
    this.store.dispatch(
      ChatsActions.messageSubmitted({
        chatId,
        body,
        attachments: files,
        mentions,
        quotedMessageId,
        clientMessageId,
        actorId: actorId(),
        timestamp: Date.now(),
      }),
    );
  }

  deleteChatMessageById(chatId: string, messageId: string): void {
    this.store.dispatch(ChatsActions.deleteChatMessage({ chatId, messageId }));
  }

  addReaction(reaction: ReactionType, add: boolean, messageId: string, chatId: string): void {
    const change = add ? ChatsActions.actorAddedReaction : ChatsActions.actorRemovedReaction;
    const message = this.held()[chatId]?.chatMessages.find(({ id }) => id === messageId);
    const former = message && actorReaction(message.reactions);
    this.store.dispatch(change({ chatId, messageId, reaction, former }));
  }

  requestUserReactions$(
    { chatId, id, reactionType }: { chatId: string; id: string; reactionType?: ReactionType },
    count: number,
    after?: string | null,
    searchTerm?: string | null,
  ): Observable<{ users: User[]; cursor: CursorDTO }> {
    return this.api
      .getChatMessageReactions(
        chatId,
        id,
        count,
        reactionType && mapReactionTypeToDto(reactionType),
        after,
        'FIRSTNAME',
        splitSearchTerm(searchTerm),
      )
      .pipe(
        map(({ users, cursor }) => ({ users: readAll(users, mapReactionUser), cursor: readCursor(cursor) })),
      );
  }

  getTranslation(chatId: string, messageId: string): Observable<Translation | undefined> {
    return this.getChatById(chatId).pipe(
      map((chat) => chat?.chatMessages.find(({ id }) => id === messageId)?.translation),
      distinctUntilChanged(),
    );
  }

  translate(chatId: string, messageId: string): void {
    this.store.dispatch(
      ChatsActions.translateMessage({ chatId, messageId, language: browserTargetLanguage() }),
    );
  }

  updateShowTranslation(chatId: string, showTranslation: boolean, messageId: string): void {
    this.store.dispatch(ChatsActions.updateShowTranslation({ chatId, messageId, showTranslation }));
  }

  private openPrivateChat(user: User): Observable<Chat> {
    return this.backend.createPrivateChat(user.id).pipe(
      tap((chat) => {
        this.users.upsertUser(user);
        this.store.dispatch(ChatsActions.actorCreatedChat({ chat }));
      }),
    );
  }
}

const actorId = () => currentActor.id ?? '';
