import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { concat, first, ignoreElements, map, merge, switchMap, timer } from 'rxjs';

export const chatEnabledGuard: CanActivateFn = () =>
  inject(RuntimeConfigService).chatEnabled || inject(Router).parseUrl('/newsfeed');

/** In milliseconds: so long a chat of the last visit waits for the server's list. */
const PATIENCE = 2000;

/** The server's list decides, for the chat may have begun on another device; without a network, the last visit's. */
export const chatExistsGuard: CanActivateFn = ({ params }) => {
  const chats = inject(ChatsFacade);
  const router = inject(Router);
  const chat$ = chats.getChatById(params['id'] as string);
  const isHeld$ = chat$.pipe(
    first(),
    map((chat) => !!chat),
  );
  return merge(
    navigator.onLine ? chats.isSettled() : chats.isInitialized(),
    timer(PATIENCE).pipe(switchMap(() => chat$)),
  ).pipe(
    first(Boolean),
    switchMap(() => isHeld$),
    // A push message may tell of a new chat before the live channel is back.
    switchMap((isHeld) =>
      isHeld || !navigator.onLine ? [isHeld] : concat(chats.reloadChats().pipe(ignoreElements()), isHeld$),
    ),
    map((isHeld) => isHeld || router.parseUrl('/messages')),
  );
};
