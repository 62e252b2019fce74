import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { ChatsApiService } from '@kavo/core-api/chats/chats-api.service';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { retryHttp } from '@kavo/core/http/retry-http';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { toChatMemberRoleUpdateDto, toChatMembersRemoveDto } from '@kavo/model/chats/chat.requests';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { catchError, exhaustMap, map, of } from 'rxjs';
import { ChatsActions } from './chats.actions';

/** The user's own settings of a chat, and what administrators do with its members. */
@Injectable()
export class ChatMembersEffects {
  private readonly actions = inject(Actions);
  private readonly api = inject(ChatsApiService);
  private readonly snackbars = inject(SnackbarService);

  readonly muteGroupChat$ = createEffect(() =>
    this.actions.pipe(
      ofType(ChatsActions.muteGroupChat),
      exhaustMap(({ chatId, notificationOff }) =>
        this.api.updateChatMemberSettings(chatId, { muted: notificationOff }).pipe(
          retryHttp(),
          map(() => ChatsActions.groupChatMuted({ chatId, notificationOff })),
          reportAndComplete(),
        ),
      ),
    ),
  );

  readonly archiveChat$ = createEffect(() =>
    this.actions.pipe(
      ofType(ChatsActions.archiveChat),
      exhaustMap(({ chatId, isArchived }) =>
        this.api.updateChatMemberSettings(chatId, { archived: isArchived }).pipe(
          retryHttp(),
          map(() => ChatsActions.chatArchived({ chatId, isArchived })),
          reportAndComplete(),
        ),
      ),
    ),
  );

  readonly updateUserRole$ = createEffect(() =>
    this.actions.pipe(
      ofType(ChatsActions.updateUser),
      exhaustMap(({ params }) =>
        this.api.updateChatMembers(params.chatId, toChatMemberRoleUpdateDto(params)).pipe(
          retryHttp(),
          map(() => ChatsActions.userUpdated({ params })),
          catchError((error: unknown) => {
            this.sayWhy(error);
            return of(ChatsActions.userUpdateError({ error }));
          }),
        ),
      ),
    ),
  );

  readonly removeUserFromGroup$ = createEffect(() =>
    this.actions.pipe(
      ofType(ChatsActions.removeUserFromGroup),
      exhaustMap(({ params }) =>
        this.api.updateChatMembers(params.chatId, toChatMembersRemoveDto(params)).pipe(
          retryHttp(),
          map(() => ChatsActions.userRemoved({ userId: params.memberIds[0] })),
          catchError((error: unknown) => {
            this.sayWhy(error);
            return of(ChatsActions.userRemoveError());
          }),
        ),
      ),
    ),
  );

  private sayWhy(error: unknown): void {
    const isForbidden = error instanceof HttpErrorResponse && error.status === 403;
    this.snackbars.dispatchError(isForbidden ? 'CHAT.MEMBERS.error.403' : 'CHAT.MEMBERS.error.default', {
      withTranslation: true,
    });
  }
}
