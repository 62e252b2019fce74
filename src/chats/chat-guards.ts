import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { concat, first, ignoreElements, map, switchMap } from 'rxjs';

export const chatEnabledGuard: CanActivateFn = () =>
  inject(RuntimeConfigService).chatEnabled || inject(Router).parseUrl('/newsfeed');

/** The server's list decides, for the chat may have begun on another device; without a network, the last visit's. */
export const chatExistsGuard: CanActivateFn = ({ params }) => {
  const chats = inject(ChatsFacade);
  const router = inject(Router);
  const isHeld$ = chats.getChatById(params['id'] as string).pipe(
    first(),
    map((chat) => !!chat),
  );
  return (navigator.onLine ? chats.isSettled() : chats.isInitialized()).pipe(
    first(Boolean),
    switchMap(() => isHeld$),
    // A push message may tell of a new chat before the live channel is back.
    switchMap((isHeld) =>
      isHeld || !navigator.onLine ? [isHeld] : concat(chats.reloadChats().pipe(ignoreElements()), isHeld$),
    ),
    map((isHeld) => isHeld || router.parseUrl('/messages')),
  );
};
