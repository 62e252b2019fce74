import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { loadPatiently, untilAnswered } from '@kavo/core/http/load-patiently';
import { type ChatMessage } from '@kavo/model/chats/chat-message';
import { CHAT_PAGE_SIZE, CHAT_RECOVER_COUNT } from '@kavo/model/chats/chat-paging';
import { endOfRun, storedPage } from '@kavo/model/chats/held-messages';
import { exhaustMapLast } from '@kavo/platform/streams/exhaust-map-last';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  BehaviorSubject,
  catchError,
  concat,
  defer,
  EMPTY,
  expand,
  filter,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  type Subject,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { chatFeedFeature, selectChatFeedState, selectGap, selectIsSettled } from './chat-feed.reducer';
import { ChatsActions } from './chats.actions';
import { ChatsBackendService } from './chats-backend.service';
import { chatsFeature } from './chats.reducer';

/** Brings the messages of the open chat. What is on its way for a chat that was left is dropped. */
@Injectable()
export class ChatFeedEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly backend = inject(ChatsBackendService);
  private readonly feed = this.store.selectSignal(selectChatFeedState);
  private readonly chats = this.store.selectSignal(chatsFeature.selectEntities);

  readonly load$ = createEffect(() =>
    this.actions.pipe(
      ofType(ChatsActions.chatSelected, ChatsActions.chatUnselected),
      switchMap((action) =>
        'chatId' in action
          ? merge(this.loadOlder(action.chatId), this.loadAtIndex(action.chatId), this.catchUp(action.chatId))
          : EMPTY,
      ),
    ),
  );

  /** Who writes while reading old messages goes on at the newest ones, where the new message stands. */
  readonly returnToNewest$ = createEffect(() =>
    this.actions.pipe(
      ofType(ChatsActions.messageSubmitted),
      filter(({ chatId }) => {
        const { currentChatId, newest, requestedIndex } = this.feed();
        return chatId === currentChatId && (newest !== null || requestedIndex !== null);
      }),
      mergeMap(({ chatId }) => openAtNewest(chatId)),
    ),
  );

  /** What is held shows at once; the server is asked for what the page then lacks. */
  private loadOlder(chatId: string): Observable<Action> {
    return this.store.select(chatFeedFeature.selectRequestStatus).pipe(
      filter((status) => status === 'RequestData'),
      switchMap(() => {
        const { source, cursor } = this.feed();
        const stored = source === 'cache' ? storedPage(this.held(chatId), cursor ?? undefined) : [];
        if (cursor !== null && stored.length === 0) {
          return this.loadPage(chatId, cursor);
        }
        // A chat of which nothing is held is empty.
        const newCursor = stored[0]?.sequenceNumber ?? 1;
        const isPageComplete = stored.length === CHAT_PAGE_SIZE || newCursor === 1;
        return concat(
          of(ChatsActions.localContentLoaded({ chatId, newCursor, isPageComplete })),
          isPageComplete ? EMPTY : this.loadPage(chatId, newCursor),
        );
      }),
    );
  }

  private loadPage(chatId: string, before: number): Observable<Action> {
    return orSayFailed(
      this.backend
        .getMessages(chatId, { before })
        .pipe(map((page) => ChatsActions.remoteContentLoaded({ ...page, before }))),
      ChatsActions.contentFailed({ chatId }),
    );
  }

  private loadAtIndex(chatId: string): Observable<Action> {
    return this.actions.pipe(
      ofType(ChatsActions.contentForMessage),
      switchMap(({ index }) =>
        orSayFailed(
          this.backend.getMessages(chatId, { before: index }).pipe(
            mergeMap((page): Action[] => {
              const last = page.items.at(-1)?.sequenceNumber ?? 0;
              const newest = endOfRun(this.held(chatId), last);
              return [
                ChatsActions.indexContentLoaded({ ...page, before: index, newest }),
                // Nothing lies before the index: the newest are shown instead.
                ...(last === 0 ? [ChatsActions.contentRequested()] : []),
              ];
            }),
          ),
          ChatsActions.contentFailed({ chatId, index }),
        ),
      ),
    );
  }

  /** What is loaded again has no gaps left to fill. */
  private catchUp(chatId: string): Observable<Action> {
    return defer(() => {
      const isRenewing = new BehaviorSubject(false);
      return merge(
        this.renew(chatId, isRenewing),
        isRenewing.pipe(switchMap((isBusy) => (isBusy ? EMPTY : this.fillGaps(chatId)))),
      );
    });
  }

  /**
   * Loads again what is shown, and all that is newer: when it was held from before, and whenever the live channel opens,
   * for it does not tell what it missed. What was on its way then may lack the same, so it is waited for.
   */
  private renew(chatId: string, isRenewing: Subject<boolean>): Observable<Action> {
    const shown$ = this.store.select(selectIsSettled).pipe(filter(Boolean), take(1));
    return merge(
      this.actions.pipe(
        ofType(ChatsActions.localContentLoaded, ChatsActions.indexContentLoaded),
        filter(() => this.feed().cursor !== null && this.feed().newest === null),
      ),
      this.actions.pipe(
        ofType(RealTimeActions.socketOpened),
        switchMap(() => shown$),
      ),
    ).pipe(
      exhaustMapLast(() =>
        this.readOn(chatId).pipe(
          tap({ subscribe: () => isRenewing.next(true), complete: () => isRenewing.next(false) }),
        ),
      ),
    );
  }

  /** The answer to an own message, or the list of chats, may be ahead of the live channel. */
  private fillGaps(chatId: string): Observable<Action> {
    return this.store.select(selectGap).pipe(
      filter((gap) => gap !== null),
      switchMap((gap) => this.readOn(chatId, gap)),
    );
  }

  private readOn(chatId: string, from = (this.feed().cursor ?? 1) - 1): Observable<Action> {
    const { newest } = this.feed();
    const read = (after: number) =>
      this.backend
        .getMessages(chatId, { after, count: Math.min(CHAT_RECOVER_COUNT, (newest ?? Infinity) - after) })
        .pipe(untilAnswered());
    return read(from).pipe(
      expand(({ items }) => {
        const last = items.at(-1)?.sequenceNumber;
        return last && items.length === CHAT_RECOVER_COUNT && last !== newest ? read(last) : EMPTY;
      }),
      map((messages) => ChatsActions.recoverContentLoaded(messages)),
      reportAndComplete(),
    );
  }

  private held(chatId: string): ChatMessage[] {
    return this.chats()[chatId]?.chatMessages ?? [];
  }
}

const openAtNewest = (chatId: string) => [
  ChatsActions.chatSelected({ chatId }),
  ChatsActions.contentRequested(),
];

/** A refusal is told at once, what may pass after a while; then it is tried further. */
function orSayFailed(request: Observable<Action>, failed: Action): Observable<Action> {
  return loadPatiently(request, () => failed).pipe(
    catchError((error: unknown) => {
      reportError(error);
      return of(failed);
    }),
  );
}
