import { inject, Injectable } from '@angular/core';
import { ChatsApiService } from '@kavo/core-api/chats/chats-api.service';
import { type ChatOverviewDTO } from '@kavo/core-api/chats/chats.dto';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { retryHttp } from '@kavo/core/http/retry-http';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Chat, chatPartnerId } from '@kavo/model/chats/chat';
import { fromChatListEntryDto } from '@kavo/model/chats/chat.mapper';
import { newestNumber } from '@kavo/model/chats/held-messages';
import { readAll } from '@kavo/model/read-all';
import { exhaustMapLast } from '@kavo/platform/streams/exhaust-map-last';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  defer,
  delay,
  filter,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { AppActions } from '../app-state/app.actions';
import { createSaveStateEffect } from '../state-cache/save-state.effect';
import { createStateCache } from '../state-cache/state-cache';
import { storedStates } from '../state-cache/stored-states';
import { pollTranslation } from '../translations/poll-translation';
import { fromCachedState, toCachedState } from './chats-cache';
import { ChatsActions } from './chats.actions';
import { chatsFeature } from './chats.reducer';
import { CHATS_FEATURE_KEY, initialChatListState } from './chats.state';

/** In milliseconds. */
const NEXT_TRY = 30_000;
/** After so many tries, whoever waits for the list goes on with what is held. */
const MOST_RETRIES = 5;

@Injectable()
export class ChatsEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(ChatsApiService);
  private readonly snackbars = inject(SnackbarService);
  private readonly config = inject(RuntimeConfigService);
  private readonly writes = inject(OptimisticContentHandlerService);
  private readonly chats = this.store.selectSignal(chatsFeature.selectEntities);
  private readonly isFresh = this.store.selectSignal(chatsFeature.selectIsFresh);

  private readonly cache = createStateCache(CHATS_FEATURE_KEY, storedStates.chats, initialChatListState, [
    'entities',
    'ids',
  ]);
  private readonly initialized$ = this.store
    .select(chatsFeature.selectIsInitialized)
    .pipe(filter(Boolean), take(1));

  /** Without it nothing of the list is loaded either. */
  readonly initialize$ = createEffect(() =>
    of(this.config.chatEnabled).pipe(
      filter(Boolean),
      switchMap(() => this.cache.loadState()),
      switchMap(async (cached) => ({
        cached,
        unsent: await this.writes.listUnsent(ChatsActions.messageSubmitted),
      })),
      map(({ cached, unsent }) =>
        ChatsActions.storeLoadedFromCache({
          loadedState: fromCachedState(cached, unsent, (chat) => this.isShown(chat.isPrivate)),
        }),
      ),
    ),
  );

  readonly saveState$ = createSaveStateEffect({
    saveState: (state) => this.cache.saveState(toCachedState(state)),
    actionListeners: [
      ChatsActions.chatsLoaded,
      ChatsActions.messageSubmitted,
      RealTimeActions.messageCreated,
    ],
    store: this.store,
    selectFeature: chatsFeature.selectChatState,
    actions: this.actions,
    skipUntilObservable: this.initialized$,
  });

  /** The live channel does not tell what happened before it opened. */
  readonly loadChats$ = createEffect(() =>
    this.initialized$.pipe(
      switchMap(() =>
        merge(
          this.store.select(chatsFeature.selectIsLoading).pipe(filter(Boolean)),
          this.actions.pipe(ofType(RealTimeActions.socketOpened, AppActions.nativeAppIsActive)),
          // The list that is on its way may be older than the message.
          this.actions.pipe(
            ofType(RealTimeActions.messageCreated),
            filter(({ message }) => !this.isFresh() && !this.chats()[message.chatId]),
          ),
          this.actions.pipe(ofType(ChatsActions.chatsFailed), delay(NEXT_TRY)),
        ),
      ),
      exhaustMapLast(() => this.loadList()),
    ),
  );

  readonly markAsSeen$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(ChatsActions.markChatAsSeen),
        mergeMap(({ chatId }) =>
          this.api
            .lastSeenForChat(chatId, {
              message_sequence_number: newestNumber(this.chats()[chatId]?.chatMessages ?? []),
            })
            .pipe(retryHttp(), reportAndComplete()),
        ),
      ),
    { dispatch: false },
  );

  readonly translate$ = createEffect(() =>
    this.actions.pipe(
      ofType(ChatsActions.translateMessage),
      mergeMap(({ chatId, messageId, language }) =>
        pollTranslation(() =>
          this.api.translateMessage(chatId, messageId, { target_language: language }, 'response'),
        ).pipe(
          map(({ translated_body: body = '' }) =>
            ChatsActions.translateMessageComplete({ chatId, messageId, body, language }),
          ),
          catchError(() => {
            this.snackbars.dispatchError('kavoWeb.chats.messageTranslationFailed', { withTranslation: true });
            return of(ChatsActions.updateTranslateMessageStatus({ chatId, messageId, status: 'FAILURE' }));
          }),
        ),
      ),
    ),
  );

  readonly sayRejected$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(ChatsActions.pendingMessageRemoved),
        tap(() => this.snackbars.dispatchError('CHAT.MEMBERS.error.default', { withTranslation: true })),
      ),
    { dispatch: false },
  );

  private loadList(): Observable<Action> {
    return defer(() => {
      const asked = this.chats();
      return this.api.getChats().pipe(map((dtos) => this.toLoaded(dtos, asked)));
    }).pipe(
      // Whoever waits for the list goes on with what is held, and it is tried again later.
      retryHttp({ retryLimit: MOST_RETRIES }),
      catchError((error: unknown) => {
        reportError(error);
        return of(ChatsActions.chatsFailed());
      }),
    );
  }

  private toLoaded(dtos: ChatOverviewDTO[], asked: Partial<Record<string, Chat>>): Action {
    const chats = readAll(dtos, fromChatListEntryDto).filter(({ isPrivate }) => this.isShown(isPrivate));
    return ChatsActions.chatsLoaded({
      chats,
      asked,
      requestUserIds: chats.map(({ isPrivate, members, latestMessage }) =>
        isPrivate ? chatPartnerId(members, currentActor.id ?? '') : latestMessage?.authorId,
      ),
    });
  }

  private isShown(isPrivate: boolean): boolean {
    return isPrivate || !!this.config.groupChatEnabled;
  }
}
