import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { ChatFeedFacade } from '@kavo/store/chats/chat-feed.facade';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { createEffect } from '@ngrx/effects';
import { catchError, combineLatest, map, of, switchMap, tap } from 'rxjs';

const FALLBACK_NAME = 'Kavo';

/** The tab tells how many chats are unread and which one is open: "(3) Acme | Team". */
@Injectable()
export class DocumentTitleEffects {
  private readonly chats = inject(ChatsFacade);

  private readonly chatName$ = inject(ChatFeedFacade).currentChatId$.pipe(
    switchMap((chatId) => (chatId ? this.chats.getChatNameById$(chatId) : of(undefined))),
  );

  private readonly appName$ = inject(HttpClient)
    .get<{ name?: string }>(`${endpoints.tenantAssets}/manifest.json`)
    .pipe(
      map(({ name }) => name),
      catchError((error: unknown) => {
        reportError(error);
        return of(FALLBACK_NAME);
      }),
    );

  readonly title$ = createEffect(
    () =>
      combineLatest([this.appName$, this.chats.getAllMessagesUnreadCount(), this.chatName$]).pipe(
        tap(([appName, unreadCount, chatName]) => {
          document.title = toTitle(appName, unreadCount, chatName);
        }),
      ),
    { dispatch: false },
  );
}

function toTitle(appName: string | undefined, unreadCount: number, chatName?: string | null): string {
  return appName
    ? `${unreadCount > 0 ? `(${unreadCount}) ` : ''}${appName}${chatName ? ` | ${chatName}` : ''}`
    : FALLBACK_NAME;
}
