import { ChangeDetectionStrategy, Component } from '@angular/core';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isIosDevice } from '@kavo/platform/device/platform-flags';
import { environment } from '@kavo/platform/environment/build';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LandingPagesRootComponent } from './landing-pages-root.component';

/** How long a phone gets to open Chrome before it is sent to the store for it. */
const CHROME_WAIT = 1000;

@Component({
  selector: 'kavo-landing-browser',
  imports: [LandingPagesRootComponent, TranslatePipe],
  template: `
    <kavo-landing-pages-root [notChrome]="true">
      <h1>{{ 'LANDING.BROWSER.title' | translate }}</h1>
      <img class="app-icon" src="/assets/img/chrome-icon.svg" alt="" />
      <button type="button" class="btn primary large" (click)="openChrome()">
        {{ (isMobile || isIosDevice ? 'LANDING.BROWSER.open' : 'LANDING.BROWSER.download') | translate }}
      </button>
    </kavo-landing-pages-root>
  `,
  styleUrl: './landing-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LandingBrowserComponent {
  protected readonly isMobile = isMobileDevice();
  protected readonly isIosDevice = isIosDevice;

  protected openChrome(): void {
    const { openLink, playStore, download } = environment.chrome;
    if (this.isMobile) {
      open(openLink.replace('{host}', location.host));
      setTimeout(() => (location.href = playStore), CHROME_WAIT);
    } else {
      open(download, '_system');
    }
  }
}
