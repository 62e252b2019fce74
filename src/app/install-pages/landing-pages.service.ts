import { ApplicationInitStatus, inject, Injectable, type Type } from '@angular/core';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { deviceFacts } from '@kavo/platform/device/device-facts';
import { leaveForLogin } from '@kavo/core/sign-in/leave-for-login';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isChrome, isIosDevice, isNativeApp, isStandalonePwa } from '@kavo/platform/device/platform-flags';
import { environmentCookies } from '@kavo/platform/environment/cookies';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { firstValueFrom } from 'rxjs';
import { type InstallResult } from './landing-install.component';

/** Points somebody who is not signed in to a better way of using the app, and goes to the login after that. */
@Injectable({ providedIn: 'root' })
export class LandingPagesService {
  private readonly dialogs = inject(DialogService);
  private readonly config = inject(RuntimeConfigService);
  private readonly initStatus = inject(ApplicationInitStatus);
  private redirectURL = '';

  landingPagesRedirect(loginUrl: string): void {
    this.redirectURL = loginUrl;
    if (isNativeApp) {
      // The splash screen goes now: the login is a page of the identity server, which can't hide it.
      void nativeShell()
        .then(({ hideSplashScreen }) => hideSplashScreen())
        .finally(() => this.loginRedirect());
    } else if (environmentCookies.skipLandingPage) {
      this.loginRedirect();
    } else {
      void this.showPages().finally(() => this.loginRedirect());
    }
  }

  loginRedirect(): void {
    void leaveForLogin(this.redirectURL);
  }

  private async showPages(): Promise<void> {
    const { os, browser } = deviceFacts();
    const isMobile = isMobileDevice();
    // An iPad says that it is a Mac.
    if (os === 'iOS' || isIosDevice) {
      await this.show(() => import('./landing-store.component').then((m) => m.LandingIosComponent));
    } else if (os === 'Android' && this.config.config?.androidPlayStoreLink) {
      await this.show(() => import('./landing-store.component').then((m) => m.LandingAndroidComponent));
    } else if (isMobile ? browser !== 'Chrome' : !isChrome) {
      await this.show(() => import('./landing-browser.component').then((m) => m.LandingBrowserComponent));
    } else if (!isStandalonePwa()) {
      const result = await this.show<InstallResult>(() =>
        import('./landing-install.component').then((m) => m.LandingInstallComponent),
      );
      if (result === 'failure') {
        await this.show(() => import('./landing-manual.component').then((m) => m.LandingManualComponent));
      } else if (result === 'success' && isMobile) {
        await this.show(() => import('./landing-success.component').then((m) => m.LandingSuccessComponent));
      }
    }
  }

  private async show<Result = unknown>(page: () => Promise<Type<unknown>>): Promise<Result | undefined> {
    // The texts are still being loaded when the sign-in finds nobody.
    await this.initStatus.donePromise;
    const dialog = this.dialogs.fullScreenDialog<unknown, Result>(page, undefined, {
      panelClass: 'kavo-landing',
      hasBackdrop: true,
    });
    return firstValueFrom(dialog.afterClosed());
  }
}
