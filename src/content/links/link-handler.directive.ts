import { Directive, inject } from '@angular/core';
import { Router } from '@angular/router';
import { messageOf } from '@kavo/core/error-reporting/error-reporting';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { InAppLinkChecker } from '@kavo/platform/addresses/in-app-link-checker';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { PageOpener } from '@kavo/ui/dialogs/page-opener';

/** Follows the links of the content inside: those into the app stay in it. */
@Directive({ selector: '[kavoLinkHandler]', host: { '(click)': 'follow($event)' } })
export class LinkHandlerDirective {
  private readonly router = inject(Router);
  private readonly config = inject(RuntimeConfigService);
  private readonly pages = inject(PageOpener);

  protected follow(event: MouseEvent): void {
    const href = event.target instanceof HTMLAnchorElement && event.target.getAttribute('href');
    if (!href) {
      return;
    }
    if (event.ctrlKey || event.metaKey || event.shiftKey) {
      // The browser opens it in another tab or window; what stands around the link stays as it is.
      event.stopPropagation();
      return;
    }
    stopEvent(event);
    const { isInAppLink, inAppRoute } = new InAppLinkChecker(
      this.router,
      this.config.clientDomains,
      href,
    ).check();
    if (isInAppLink) {
      void this.pages.open(inAppRoute);
    } else if (isNativeApp && !href.startsWith('mailto:')) {
      void openInShell(href);
    } else {
      open(href, '_blank', 'noopener');
    }
  }
}

async function openInShell(href: string): Promise<void> {
  try {
    await (await nativeShell()).openInAppBrowser(href);
  } catch (error) {
    // The in-app browser knows no mail addresses; whatever else it refuses leads nowhere.
    if (messageOf(error) === 'Invalid URL' && href.includes('mailto:')) {
      open(href, '_system');
    }
  }
}
