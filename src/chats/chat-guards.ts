import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { filter, map, switchMap, take } from 'rxjs';

export const chatEnabledGuard: CanActivateFn = () =>
  inject(RuntimeConfigService).chatEnabled || inject(Router).parseUrl('/newsfeed');

/** The server's list decides, for the chat may have begun on another device; without a network, the last visit's. */
export const chatExistsGuard: CanActivateFn = ({ params }) => {
  const chats = inject(ChatsFacade);
  const router = inject(Router);
  return (navigator.onLine ? chats.isSettled() : chats.isInitialized()).pipe(
    filter(Boolean),
    take(1),
    switchMap(() => chats.getChatById(params['id'] as string).pipe(take(1))),
    map((chat) => !!chat || router.parseUrl('/messages')),
  );
};
