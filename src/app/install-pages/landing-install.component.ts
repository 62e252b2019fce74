import { ChangeDetectionStrategy, Component, inject, signal, type OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { fromEvent } from 'rxjs';
import { LandingPagesRootComponent } from './landing-pages-root.component';

/** How this page was left; nothing when the user goes on in the browser. */
export type InstallResult = 'success' | 'failure' | undefined;

/** The browser's offer to install the app, which the start page has kept. */
interface InstallPrompt {
  prompt(): Promise<void>;
  userChoice: Promise<{ outcome: 'accepted' | 'dismissed' }>;
}

interface Browser {
  deferredPrompt?: InstallPrompt;
  navigator: { getInstalledRelatedApps?: () => Promise<unknown[]> };
}

const browser = globalThis as unknown as Browser;

@Component({
  selector: 'kavo-landing-install',
  imports: [LandingPagesRootComponent, SpinnerComponent, TranslatePipe],
  template: `
    <kavo-landing-pages-root>
      <h1>{{ 'LANDING.INSTALL.title' | translate }}</h1>
      <img class="app-icon" src="/assets/theme/icons/app-icons/Icon-180.png" alt="" />
      <p>{{ 'LANDING.INSTALL.description' | translate }}</p>
      @if (isReady()) {
        <button type="button" class="btn primary large" (click)="installPWA()">
          {{ 'LANDING.INSTALL.button' | translate }}
        </button>
      } @else {
        <kavo-spinner [diameter]="56" [strokeWidth]="3" />
      }
    </kavo-landing-pages-root>
  `,
  styleUrl: './landing-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LandingInstallComponent implements OnInit {
  private readonly dialog = inject<DialogReference<unknown, InstallResult>>(DialogReference);

  /** At the latest once the background worker is there, which some browsers wait for, the browser can install the app. */
  protected readonly isReady = signal(!!browser.deferredPrompt);

  constructor() {
    fromEvent(window, 'beforeinstallprompt')
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.isReady.set(true));
  }

  async ngOnInit(): Promise<void> {
    if ((await browser.navigator.getInstalledRelatedApps?.().catch(() => []))?.length) {
      this.dialog.close('success');
    } else if ('serviceWorker' in navigator) {
      try {
        await navigator.serviceWorker.ready;
        this.isReady.set(true);
      } catch {
        this.dialog.close('failure');
      }
    }
  }

  protected async installPWA(): Promise<void> {
    const { deferredPrompt } = browser;
    if (!deferredPrompt) {
      this.dialog.close('failure');
      return;
    }
    try {
      await deferredPrompt.prompt();
      const { outcome } = await deferredPrompt.userChoice;
      if (outcome === 'accepted') {
        this.dialog.close('success');
      }
    } catch {
      this.dialog.close();
    }
  }
}
