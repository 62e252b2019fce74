import { inject, Injectable, type OnDestroy } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { KeyboardIosService } from '@kavo/core/native-shell/keyboard-ios.service';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { AppHistory } from '@kavo/core/navigation/app-history';
import { isAndroidNative, isIosNative } from '@kavo/platform/device/platform-flags';
import { environmentCookies } from '@kavo/platform/environment/cookies';
import { AppFacade } from '@kavo/store/app-state/app.facade';
import { NativeCameraService } from '@kavo/content/camera/native-camera.service';
import { PageOpener } from '@kavo/ui/dialogs/page-opener';

/** What runs for the life of the page inside the phone's shell; a browser never loads it. */
@Injectable({ providedIn: 'root' })
export class NativeApp implements OnDestroy {
  private readonly pages = inject(PageOpener);
  private readonly history = inject(AppHistory);
  private readonly app = inject(AppFacade);
  private readonly camera = inject(NativeCameraService);
  private readonly keyboard = inject(KeyboardIosService);
  private stateListener?: { remove: () => Promise<void> };

  async start(): Promise<void> {
    const shell = await nativeShell();
    try {
      if (isIosNative) {
        await shell.setStatusBarStyle('LIGHT');
        if (environmentCookies.cookieTheme && !(await shell.isSpecialSystem())) {
          await shell.switchIcon(environmentCookies.cookieTheme);
        }
      }
    } catch (error) {
      reportError(error);
    }
    // Whatever an old shell cannot do, its screen must not stay covered.
    await shell.hideSplashScreen();
  }

  /** The shell keeps a link that started it for who listens first, which must be no page on its way to the login. */
  async onAuthenticated(): Promise<void> {
    await (await nativeShell()).addAppUrlOpenListener(({ url }) => this.openLink(url));
    if (isIosNative) {
      await this.keyboard.init().catch(reportError);
      const { addAppStateChangeListener } = await nativeShell();
      this.stateListener = await addAppStateChangeListener(({ isActive }) =>
        this.app.updateNativeAppState(isActive),
      );
    } else if (isAndroidNative) {
      await (await nativeShell()).addBackButtonListener(() => this.history.canGoBack);
      await this.camera.initRestoreGetPhotoListener();
    }
  }

  ngOnDestroy(): void {
    void this.stateListener?.remove();
  }

  /** A link that opened the app holds a screen's path behind the host. */
  private openLink(url: string): void {
    const path = url.slice(
      url.lastIndexOf(location.host) + (url.includes(location.host) ? location.host.length : 1),
    );
    if (path) {
      void this.pages.open(path);
    }
  }
}
