import { inject, Injectable } from '@angular/core';
import { retryHttp } from '@kavo/core/http/retry-http';
import { RefusedWrites } from '@kavo/core/pending-writes/refused-writes';
import { CHAT_PAGE_SIZE } from '@kavo/model/chats/chat-paging';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { createSelector, Store } from '@ngrx/store';
import { combineLatest, distinctUntilChanged, ignoreElements, map, type Observable, tap } from 'rxjs';
import { type ChatFeedItem, createFeedItems } from './chat-feed-items';
import {
  chatFeedFeature,
  selectChatFeed,
  selectHasNewer,
  selectIsLoadingRemoteFeed,
  selectNews,
} from './chat-feed.reducer';
import { ChatsActions } from './chats.actions';
import { ChatsBackendService } from './chats-backend.service';
import { ChatsFacade } from './chats.facade';
import { chatsFeature } from './chats.reducer';
import { type SubmittedMessage } from './submitted-message';

/** After these, whoever has asked for an old message is told that it does not come. */
const MOST_RETRIES = 5;

/** The messages of the open chat. */
@Injectable({ providedIn: 'root' })
export class ChatFeedFacade {
  private readonly store = inject(Store);
  private readonly backend = inject(ChatsBackendService);
  private readonly refused = inject(RefusedWrites);

  readonly currentChatId$ = this.store.select(chatFeedFeature.selectCurrentChatId);

  /** The oldest first, the pending ones last. */
  readonly chatFeed$: Observable<ChatFeedItem[]> = this.store.select(
    createSelector(selectChatFeed, chatFeedFeature.selectNewMessageIds, createFeedItems()),
  );

  /** What is shown ends before the newest message. */
  readonly hasNewer$ = this.store.select(selectHasNewer);

  /** What is unread, once it is there. */
  readonly news$ = this.store.select(selectNews);

  /** A page is on its way from the server. */
  readonly isLoadingRemote$ = this.store.select(selectIsLoadingRemoteFeed);

  /** It takes long, or was refused; asking again is another try. */
  readonly hasFailed$ = this.store.select(chatFeedFeature.selectHasFailed);
  readonly hasNewerFailed$ = this.store.select(chatFeedFeature.selectHasNewerFailed);

  constructor() {
    // The slice comes with that of the chats.
    inject(ChatsFacade);
  }

  /** Shows the newest messages, or those before the index: the last one shown is then the one that a link means. */
  open(chatId: string, index?: number): void {
    this.store.dispatch(ChatsActions.chatSelected({ chatId }));
    if (index === undefined) {
      this.loadMore();
    } else {
      this.loadBefore(index);
    }
  }

  close(): void {
    this.store.dispatch(ChatsActions.chatUnselected());
  }

  /** The next older page. While one is on its way this changes nothing. */
  loadMore(): void {
    this.store.dispatch(ChatsActions.contentRequested());
  }

  /** The page that ends before the index; one that touches what is shown extends it. */
  loadBefore(index: number): void {
    this.store.dispatch(ChatsActions.contentForMessage({ index }));
  }

  /** Brings older messages than the number before it into the open chat and ends when they are there. */
  loadMessagesUpToIndex$(chatId: string, count = CHAT_PAGE_SIZE, before: number): Observable<never> {
    return this.backend.getMessages(chatId, { count, before }).pipe(
      retryHttp({ retryLimit: MOST_RETRIES }),
      tap((page) => this.store.dispatch(ChatsActions.remoteContentLoaded({ ...page, before }))),
      ignoreElements(),
    );
  }

  /**
   * What the server refused of a chat, also on an earlier visit, until its composer has taken it back. It is told again
   * when a message was sent, for that has made room in the composer. While the list of chats is on its way, the chat may
   * turn out to be gone, and its composer with it.
   */
  getRejectedMessages(chatId: string): Observable<SubmittedMessage[]> {
    const hasRoom$ = this.store.select((state) => {
      const chat = chatsFeature.selectEntities(state)[chatId];
      return !!chat && !chat.latestMessage?.pending && !chatsFeature.selectIsLoading(state);
    });
    return combineLatest([this.refused.list$(ChatsActions.messageSubmitted), hasRoom$]).pipe(
      map(([messages, hasRoom]) => (hasRoom ? messages.filter((message) => message.chatId === chatId) : [])),
      distinctUntilChanged<SubmittedMessage[]>(deepEqual),
    );
  }

  /** What the server refused of chats that are gone: no composer can take it back. */
  getLostMessages(): Observable<SubmittedMessage[]> {
    const chats$ = this.store.select((state) =>
      chatsFeature.selectIsFresh(state) ? chatsFeature.selectEntities(state) : undefined,
    );
    return combineLatest([this.refused.list$(ChatsActions.messageSubmitted), chats$]).pipe(
      map(([messages, chats]) => (chats ? messages.filter(({ chatId }) => !chats[chatId]) : [])),
      distinctUntilChanged<SubmittedMessage[]>(deepEqual),
    );
  }

  /** `show` puts it into the composer, and answers whether there was room. Of several tabs one does so. */
  giveBack({ clientMessageId }: SubmittedMessage, show: () => Promise<boolean>): void {
    void this.refused.giveBack(clientMessageId, show);
  }
}
