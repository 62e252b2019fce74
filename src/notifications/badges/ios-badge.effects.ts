import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { isIosNative } from '@kavo/platform/device/platform-flags';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { createEffect } from '@ngrx/effects';
import { concatMap, filter } from 'rxjs';

const UNREAD_CHATS_KEY = 'channelIds';

/** The iOS shell puts the number of unread chats on the app's icon, also when push messages add to them. */
@Injectable()
export class IosBadgeEffects {
  private readonly chats = inject(ChatsFacade);

  readonly updateBadge$ = createEffect(
    () =>
      this.chats.getUnreadChats().pipe(
        filter(() => isIosNative),
        concatMap(tellShell),
      ),
    { dispatch: false },
  );

  static async reset(): Promise<void> {
    if (isIosNative) {
      await tellShell({});
    }
  }
}

async function tellShell(unreadChats: Record<string, true>): Promise<void> {
  try {
    await (await nativeShell()).writeDictionaryToSharedStorage(UNREAD_CHATS_KEY, unreadChats);
  } catch (error) {
    reportError(error);
  }
}
