import { inject, Injectable } from '@angular/core';
import { ChatsApiService } from '@kavo/core-api/chats/chats-api.service';
import { retryWish } from '@kavo/core/http/retry-http';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { toChatMemberRoleUpdateDto, toChatMembersRemoveDto } from '@kavo/model/chats/chat.requests';
import { newestNumber } from '@kavo/model/chats/held-messages';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  catchError,
  EMPTY,
  exhaustMap,
  filter,
  groupBy,
  map,
  mergeMap,
  type Observable,
  of,
  type OperatorFunction,
  switchMap,
  takeUntil,
} from 'rxjs';
import { CancellableChanges, Unwanted } from '../cancellable-changes.service';
import { ChatsActions } from './chats.actions';
import { chatsFeature } from './chats.reducer';
import { refusalText } from './refusal-text';

/** The user's own settings of a chat, and what administrators do with its members. */
@Injectable()
export class ChatMembersEffects {
  private readonly actions = inject(Actions);
  private readonly api = inject(ChatsApiService);
  private readonly changes = inject(CancellableChanges);
  private readonly snackbars = inject(SnackbarService);
  private readonly chats = inject(Store).selectSignal(chatsFeature.selectEntities);

  readonly muteGroupChat$ = createEffect(() =>
    this.actions.pipe(
      ofType(ChatsActions.muteGroupChat),
      oneAtATimeInEachChat(({ chatId, notificationOff }) =>
        this.api.updateChatMemberSettings(chatId, { muted: notificationOff }).pipe(
          retryWish(),
          map(() => ChatsActions.groupChatMuted({ chatId, notificationOff })),
          takeUntil(this.mutingTold(chatId, notificationOff)),
          catchError((error: unknown) => {
            this.sayWhy(error);
            return EMPTY;
          }),
        ),
      ),
    ),
  );

  readonly archiveChat$ = createEffect(() =>
    this.actions.pipe(
      ofType(ChatsActions.archiveChat),
      oneAtATimeInEachChat(({ chatId, isArchived }) => {
        const newest = this.newestIn(chatId);
        const store = (archived: boolean) =>
          this.api.updateChatMemberSettings(chatId, { archived }).pipe(
            retryWish(),
            map(() => archived),
          );
        return store(isArchived).pipe(
          // What was written since brings the chat back. The server may have had it before it hid the chat.
          switchMap((archived) =>
            archived && this.newestIn(chatId) !== newest ? store(false) : of(archived),
          ),
          map((archived) => ChatsActions.chatArchived({ chatId, isArchived: archived })),
          catchError((error: unknown) => {
            this.sayWhy(error);
            return EMPTY;
          }),
        );
      }),
    ),
  );

  readonly updateUserRole$ = createEffect(() =>
    this.actions.pipe(
      ofType(ChatsActions.updateUser),
      mergeMap(({ params }) => {
        const asked = this.chats()[params.chatId]?.members;
        const request = this.api.updateChatMembers(params.chatId, toChatMemberRoleUpdateDto(params));
        return this.changes.tryWhileWanted(params, request).pipe(
          map(() => ChatsActions.userUpdated({ params, asked })),
          catchError((error: unknown) => {
            this.sayWhy(error);
            return of(ChatsActions.userUpdateError({ params, error }));
          }),
        );
      }),
    ),
  );

  readonly removeUserFromGroup$ = createEffect(() =>
    this.actions.pipe(
      ofType(ChatsActions.removeUserFromGroup),
      mergeMap(({ params }) => {
        const asked = this.chats()[params.chatId]?.members;
        const request = this.api.updateChatMembers(params.chatId, toChatMembersRemoveDto(params));
        return this.changes.tryWhileWanted(params, request).pipe(
          map(() => ChatsActions.userRemoved({ params, asked })),
          catchError((error: unknown) => {
            this.sayWhy(error);
            return of(ChatsActions.userRemoveError({ params, error }));
          }),
        );
      }),
    ),
  );

  /** The live channel was faster, and may tell of another device's later wish before the answer comes. */
  private mutingTold(chatId: string, notificationOff: boolean): Observable<unknown> {
    return this.actions.pipe(
      ofType(RealTimeActions.changeChatMemberSettings),
      filter((told) => told.chatId === chatId && told.notificationOff === notificationOff),
    );
  }

  private newestIn(chatId: string): number {
    return newestNumber(this.chats()[chatId]?.chatMessages ?? []);
  }

  private sayWhy(error: unknown): void {
    if (!(error instanceof Unwanted)) {
      this.snackbars.dispatchError(refusalText(error), { withTranslation: true });
    }
  }
}

/** Another chat does not wait, and is not forgotten, while the request for this one is on its way. */
function oneAtATimeInEachChat<Change extends { chatId: string }, Result>(
  project: (change: Change) => Observable<Result>,
): OperatorFunction<Change, Result> {
  return (changes) =>
    changes.pipe(
      groupBy(({ chatId }) => chatId),
      mergeMap((changesOfChat) => changesOfChat.pipe(exhaustMap(project))),
    );
}
