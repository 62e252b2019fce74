import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { LogoutHandler } from '@kavo/core/sign-in/logout-handler';
import { closeNotifications } from '@kavo/notifications/close-notifications';
import { NotificationService } from '@kavo/notifications/notification.service';
import { isIosNative } from '@kavo/platform/device/platform-flags';

/** Takes the device off push messages and gives the phone's shell back as it was. Nothing here stops a sign-out. */
@Injectable({ providedIn: 'root' })
export class AppLogoutHandler extends LogoutHandler {
  private readonly notifications = inject(NotificationService);

  override onLogout(): Promise<void> {
    return this.logoff();
  }

  async logoff(): Promise<void> {
    await this.notifications.unsubscribeClient().catch(reportError);
    await closeNotifications(() => true).catch(reportError);
    // The icon of the installed app would go on counting what was new.
    await navigator.clearAppBadge?.().catch(reportError);
    if (isIosNative) {
      // Not awaited: a shell that never answers would keep the user signed in.
      void resetKeyboard().catch(reportError);
      void resetBadge().catch(reportError);
    }
  }
}

/** What counts on the icon has come after the first screen. */
async function resetBadge(): Promise<void> {
  const { IosBadgeEffects } = await import('@kavo/notifications/badges/ios-badge.effects');
  await IosBadgeEffects.reset();
}

async function resetKeyboard(): Promise<void> {
  await (await nativeShell()).setKeyboardResizeMode('native');
}
