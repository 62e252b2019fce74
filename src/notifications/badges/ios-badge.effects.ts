import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { isIosNative } from '@kavo/platform/device/platform-flags';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { createEffect } from '@ngrx/effects';
import { concatMap, distinctUntilChanged, filter } from 'rxjs';

const UNREAD_CHATS_KEY = 'channelIds';

/** The iOS shell puts the number of unread chats on the app's icon, also when push messages add to them. */
@Injectable()
export class IosBadgeEffects {
  /** What comes in while the user signs out would stay on the icon. */
  private static isSignedOut = false;
  private readonly chats = inject(ChatsFacade);

  readonly updateBadge$ = createEffect(
    () =>
      this.chats.getUnreadChats().pipe(
        filter(() => isIosNative && !IosBadgeEffects.isSignedOut),
        distinctUntilChanged<Record<string, true>>(deepEqual),
        concatMap(tellShell),
      ),
    { dispatch: false },
  );

  static async reset(): Promise<void> {
    if (isIosNative) {
      IosBadgeEffects.isSignedOut = true;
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
