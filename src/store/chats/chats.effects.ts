import { inject, Injectable } from '@angular/core';
import { ChatsApiService } from '@kavo/core-api/chats/chats-api.service';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { loadPatiently, untilAnswered } from '@kavo/core/http/load-patiently';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { newestNumber } from '@kavo/model/chats/held-messages';
import { pageFocus$ } from '@kavo/platform/page/page-focus';
import { randomDelay } from '@kavo/platform/requests/random-delay';
import { exhaustMapLast } from '@kavo/platform/streams/exhaust-map-last';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { realTimeFeature } from '@kavo/real-time/real-time.reducer';
import { type TextKey } from '@kavo/translations/text-key';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  BehaviorSubject,
  catchError,
  combineLatest,
  defer,
  delay,
  EMPTY,
  exhaustMap,
  filter,
  first,
  groupBy,
  map,
  merge,
  mergeMap,
  of,
  share,
  skip,
  skipUntil,
  switchMap,
  take,
  takeUntil,
  tap,
  timer,
} from 'rxjs';
import { AppActions } from '../app-state/app.actions';
import { sliceLife } from '../state-cache/slice-life';
import { storedStates } from '../state-cache/stored-states';
import { pollTranslation } from '../translations/poll-translation';
import { fromCachedState, toCachedState } from './chats-cache';
import { ChatsActions } from './chats.actions';
import { ChatsBackendService } from './chats-backend.service';
import { chatsFeature } from './chats.reducer';
import { initialChatListState } from './chats.state';
import { refusalText } from './refusal-text';
import { type SubmittedMessage } from './submitted-message';

/** In milliseconds. By then a silent channel is given up, once somebody has come back to a page that was hidden. */
const LONGEST_DOUBT = 15_000;
/** In milliseconds. Nothing is missing in a list that is younger. */
const YOUNG_LIST = 1000;
/** In milliseconds. Whoever arrives need not wait for tries that have taken longer; the next may be a minute away. */
const LONGEST_TRIES = 10_000;
/** In milliseconds, between two looks that nobody waits for: all open pages would keep an ailing server from getting well. */
const SHORTEST_PAUSE = 30_000;

export const chatsLife = sliceLife({
  feature: chatsFeature,
  enabledBy: 'chatEnabled',
  initialState: initialChatListState,
  stored: storedStates.chats,
  fields: ['entities', 'ids'],
  pack: toCachedState,
  unpack: fromCachedState,
  restored: ChatsActions.storeLoadedFromCache,
  savedAfter: [ChatsActions.chatsLoaded, ChatsActions.messageSubmitted, RealTimeActions.messageCreated],
  load: {
    create: () => {
      const backend = inject(ChatsBackendService);
      return () =>
        loadPatiently(backend.getChats().pipe(map(ChatsActions.chatsLoaded)), ChatsActions.chatsFailed);
    },
    failed: ChatsActions.chatsFailed,
    wanted: ({ isLoading }) => isLoading,
    again: 'when the channel opens',
  },
});

@Injectable()
export class ChatsEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(ChatsApiService);
  private readonly snackbars = inject(SnackbarService);
  private readonly chats = this.store.selectSignal(chatsFeature.selectEntities);
  private readonly isFresh = this.store.selectSignal(chatsFeature.selectIsFresh);
  private readonly backend = inject(ChatsBackendService);
  private readonly isEnabled = inject(RuntimeConfigService).chatEnabled;
  private readonly isLive = this.store.selectSignal(realTimeFeature.selectSocketOpen);

  /** Without a live channel somebody comes back to the page or to a chat; or the channel turns out to be dead then. */
  private readonly arrivals$ = merge(
    pageFocus$.pipe(
      skip(1),
      filter(Boolean),
      switchMap(() =>
        this.isLive()
          ? this.actions.pipe(
              ofType(RealTimeActions.socketClosed),
              take(1),
              takeUntil(timer(LONGEST_DOUBT)),
              // Mostly it is soon back, and then all is loaded again.
              delay(randomDelay({ from: 4000, to: 8000 })),
            )
          : of(undefined),
      ),
    ),
    // The first list of the visit is on its way by itself.
    this.actions.pipe(
      ofType(ChatsActions.chatsLoaded),
      switchMap(() => this.actions.pipe(ofType(ChatsActions.chatSelected), skipUntil(timer(YOUNG_LIST)))),
    ),
  ).pipe(
    filter(() => this.isVisibleWithoutChannel()),
    share(),
  );

  /** Some networks let no live channel through. */
  readonly lookForNews$ = createEffect(() => {
    const isLooking = new BehaviorSubject(false);
    return merge(
      this.arrivals$.pipe(map(() => true)),
      // Counted from its loss and from the last look: an arrival comes before the first of these lists.
      combineLatest([this.store.select(realTimeFeature.selectSocketOpen), isLooking]).pipe(
        switchMap(([isLive, isBusy]) =>
          isLive || isBusy ? EMPTY : timer(randomDelay({ from: SHORTEST_PAUSE, to: 90_000 })),
        ),
        map(() => false),
      ),
    ).pipe(
      exhaustMapLast((isAwaited) =>
        // Looked at before each try.
        defer(() => (this.isVisibleWithoutChannel() ? this.backend.getChats() : EMPTY)).pipe(
          untilAnswered(isAwaited ? {} : { startDelay: SHORTEST_PAUSE }),
          takeUntil(isAwaited ? timer(LONGEST_TRIES).pipe(switchMap(() => this.arrivals$)) : this.arrivals$),
          map(ChatsActions.chatsLoaded),
          catchError(() => EMPTY),
          tap({ subscribe: () => isLooking.next(true), complete: () => isLooking.next(false) }),
        ),
      ),
    );
  });

  /** Whoever arrives has missed what nobody told of: it is new, though the list brings it before their eyes. */
  readonly expectNews$ = createEffect(() =>
    merge(this.arrivals$, this.actions.pipe(ofType(AppActions.nativeAppIsActive))).pipe(
      map(() => ChatsActions.chatsOutdated()),
    ),
  );

  readonly reload$ = createEffect(() =>
    merge(
      this.actions.pipe(ofType(AppActions.nativeAppIsActive)),
      // The list that is on its way may be older than the message.
      this.actions.pipe(
        ofType(RealTimeActions.messageCreated),
        filter(({ message }) => !this.isFresh() && !this.chats()[message.chatId]),
        exhaustMap(() => this.store.select(chatsFeature.selectIsFresh).pipe(first(Boolean))),
      ),
    ).pipe(map(() => ChatsActions.chatsRequested())),
  );

  readonly markAsSeen$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(ChatsActions.markChatAsSeen),
        groupBy(({ chatId }) => chatId),
        mergeMap((ofChat) =>
          ofChat.pipe(
            map(({ chatId }) => newestNumber(this.chats()[chatId]?.chatMessages ?? [])),
            // The newest includes the former ones.
            switchMap((number) =>
              this.api
                .lastSeenForChat(ofChat.key, { message_sequence_number: number })
                .pipe(untilAnswered(), reportAndComplete()),
            ),
          ),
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

  readonly sayRefused$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(
          ChatsActions.pendingMessageRemoved,
          ChatsActions.deleteChatMessageFailure,
          ChatsActions.actorAddedReactionFailure,
          ChatsActions.actorRemovedReactionFailure,
        ),
        tap((action) => {
          const forbidden = 'message' in action ? this.whyNotToWrite(action.message) : undefined;
          this.snackbars.dispatchError(refusalText(action.error, forbidden), { withTranslation: true });
        }),
      ),
    { dispatch: false },
  );

  private isVisibleWithoutChannel(): boolean {
    return this.isEnabled && !this.isLive() && document.visibilityState === 'visible';
  }

  private whyNotToWrite({ chatId }: SubmittedMessage): TextKey {
    return this.chats()[chatId]?.isPrivate ? 'CHAT.permissionDenied' : 'GROUP.memberNoLonger';
  }
}
