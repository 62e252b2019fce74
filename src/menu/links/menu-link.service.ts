import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { messageOf } from '@kavo/core/error-reporting/error-reporting';
import { openInAppWindow } from '@kavo/core/native-shell/in-app-window';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { InAppLinkChecker } from '@kavo/platform/addresses/in-app-link-checker';
import { completeLink, isProhibitedLink } from '@kavo/platform/addresses/written-link';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { TextService } from '@kavo/translations/text.service';

/** Pages that hand a link over to a phone's app; the app itself would show them as one of its screens. */
const DEEPLINK_PAGE = 'deeplink/index.html';

/** Opens what the entries of the menu lead to. */
@Injectable({ providedIn: 'root' })
export class MenuLinkService {
  private readonly router = inject(Router);
  private readonly config = inject(RuntimeConfigService);
  private readonly snackbars = inject(SnackbarService);
  private readonly texts = inject(TextService);

  /** In the way that the entry is set to. The shell's own browser can be told to forget earlier visits. */
  openCustomLink({ id, url, displayOption }: MenuItem, clearCache = false): void {
    if (isProhibitedLink(url)) {
      this.snackbars.dispatchError('kavoWeb.adminDashboard.menuItem.validation.url.xssVulnerability', {
        withTranslation: true,
      });
      return;
    }
    const address = completeLink(url);
    if (!URL.canParse(address)) {
      this.snackbars.dispatchError('HOME.MENU.customLinkError', { withTranslation: true });
      return;
    }
    const { isInAppLink, inAppRoute } = new InAppLinkChecker(
      this.router,
      this.config.clientDomains,
      address,
    ).check();
    if (displayOption === 'webView' && isNativeApp) {
      this.openInWindow(address, clearCache);
    } else if (displayOption === 'iframe' && canBeFramed(address)) {
      void this.router.navigate(['/menu-item-iframe'], { queryParams: { id } });
    } else if (isInAppLink && !address.includes(DEEPLINK_PAGE)) {
      void this.router.navigateByUrl(inAppRoute);
    } else if (isNativeApp) {
      void this.openInOtherApp(address);
    } else {
      this.openLink(address);
    }
  }

  /** In a browser window. */
  openLink(address: string): void {
    if (isNativeApp) {
      void this.openInAppBrowser(address);
    } else {
      open(address, '_blank', 'noopener');
    }
  }

  private openInWindow(address: string, clearCache: boolean): void {
    openInAppWindow(address, {
      toolbar: 'yes',
      location: 'no',
      closebuttoncaption: this.texts.get('TOPBAR.buttonDone'),
      closebuttoncolor: getComputedStyle(document.documentElement)
        .getPropertyValue('--theme-color-primary-text')
        .trim(),
      clearcache: clearCache ? 'yes' : 'no',
    });
  }

  private async openInOtherApp(address: string): Promise<void> {
    const shell = await nativeShell();
    await ((await shell.canOpenDeeplink(address))
      ? shell.openDeeplink(address)
      : this.openInAppBrowser(address));
  }

  private async openInAppBrowser(address: string): Promise<void> {
    try {
      await (await nativeShell()).openInAppBrowser(address);
    } catch (error) {
      if (messageOf(error) === 'Unable to display URL' && isForOtherApp(address)) {
        open(address, '_system');
      } else {
        this.snackbars.dispatchError('HOME.MENU.customLinkError', { withTranslation: true });
      }
    }
  }
}

/** The security policy lets nothing else into a page. */
function canBeFramed(address: string): boolean {
  const { protocol, origin } = new URL(address);
  return protocol === 'https:' || origin === location.origin;
}

const isForOtherApp = (address: string) => /^(mailto|tel|sms):|:\/\//i.test(address);
