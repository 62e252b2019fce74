import { inject, Injectable } from '@angular/core';
import { isForbidden } from '@kavo/core/http/error-status';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Chat, chatAdmins } from '@kavo/model/chats/chat';
import { refusalText } from '@kavo/store/chats/refusal-text';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { type OpenDialog } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { catchError, defer, EMPTY, filter, finalize, type Observable, tap } from 'rxjs';

/**
 * The ways out of a group chat. Each asks first, and emits when the answer is yes: the request then goes on by itself,
 * and the user is told if it fails. Who stops listening takes the question back.
 */
@Injectable({ providedIn: 'root' })
export class GroupChatExitService {
  private readonly chats = inject(ChatsFacade);
  private readonly dialogs = inject(DialogService);
  private readonly snackbars = inject(SnackbarService);
  private readonly leaving = new Set<string>();

  /** Whether it is the user's own doing that a chat goes. */
  isLeaving(chatId: string): boolean {
    return this.leaving.has(chatId);
  }

  /** The only administrator learns why it is not possible. */
  leave(chat: Chat): Observable<unknown> {
    const [admin, ...others] = chatAdmins(chat);
    if (admin?.memberId === currentActor.id && !others.length) {
      return answerTo(() => this.dialogs.info({ contentText: 'CHANNEL.INFO.lastAdmin' }));
    }
    return answerTo(() =>
      this.dialogs.confirm({
        titleText: 'GROUP.INFO.LEAVE.confirmationTitle',
        contentText: 'GROUP.INFO.LEAVE.confirmationPrompt_v2',
        confirmButtonText: 'GROUP.INFO.LEAVE.confirmationText',
      }),
    ).pipe(tap(() => this.send(chat.id, this.leaveOrForget(chat.id))));
  }

  delete({ id }: Chat): Observable<unknown> {
    return answerTo(() =>
      this.dialogs.confirm({
        titleText: 'GROUP.INFO.DELETE.confirmationTitle',
        contentText: 'GROUP.INFO.DELETE.confirmationPrompt_v2',
        confirmButtonText: 'GROUP.INFO.DELETE.confirmationText',
      }),
    ).pipe(tap(() => this.send(id, this.chats.deleteChatById(id))));
  }

  /** Refused to somebody who is no member any more: the chat is gone for them anyway. */
  private leaveOrForget(chatId: string): Observable<unknown> {
    return this.chats.leaveChatById(chatId).pipe(
      catchError((error: unknown) => {
        if (isForbidden(error)) {
          this.chats.forget(chatId);
          return EMPTY;
        }
        throw error;
      }),
    );
  }

  private send(chatId: string, request: Observable<unknown>): void {
    this.leaving.add(chatId);
    request.pipe(finalize(() => this.leaving.delete(chatId))).subscribe({
      error: (error: unknown) => this.snackbars.dispatchError(refusalText(error), { withTranslation: true }),
    });
  }
}

const answerTo = (ask: () => OpenDialog): Observable<unknown> =>
  defer(() => {
    const question = ask();
    return question.afterClosed().pipe(
      filter(Boolean),
      finalize(() => question.close()),
    );
  });
