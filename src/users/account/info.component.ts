/*
 * Shows the version and opens the legal pages, the licences and, on some devices, the choice of an
 * app icon. The server's version is there at once; in the native app the shell is then asked for
 * its own version and for whether the icon entry applies. Two hidden switches count taps, on the
 * version for the dark theme and on the title for the notification permission. The legal pages
 * share one viewer and differ only in title and path.
 */
import { ChangeDetectionStrategy, Component, inject, type OnInit, signal } from '@angular/core';
import { LinkHandlerDirective } from '@kavo/content/links/link-handler.directive';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { ThemeService } from '@kavo/core/theme/theme.service';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { environment } from '@kavo/platform/environment/build';
import { serverAppVersion } from '@kavo/platform/environment/cookies';
import { getNotificationPermission } from '@kavo/platform/environment/notification-permission';
import { type TextKey, type TranslatedText } from '@kavo/translations/text-key';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { SettingsEntryComponent } from './settings-entry.component';

/**
 * Both hidden switches need this many taps, each by its own counter.
 */
const TAPS = 10;

/** The app's version, its legal pages and its licences. */
@Component({
  selector: 'kavo-info',
  imports: [DialogPageComponent, LinkHandlerDirective, SettingsEntryComponent],
  template: `
    <kavo-dialog-page title="INFO.title" (titleClick)="showNotificationPermission()">
      <div class="version" kavoLinkHandler>
        <!-- eslint-disable-next-line @angular-eslint/template/click-events-have-key-events, @angular-eslint/template/interactive-supports-focus -- for support staff, out of everybody's way -->
        <span (click)="darkModeSwitch()">Version {{ version() }}</span>
        @if (makerAddress) {
          <a class="btn text" target="_blank" rel="noopener" [href]="makerAddress">Powered by Kavo</a>
        }
      </div>
      <kavo-settings-entry
        hasArrow
        icon="description"
        label="INFO.privacyPolicy"
        (click)="openPrivacyPolicy()"
      />
      <kavo-settings-entry hasArrow icon="description" label="INFO.termsOfUse" (click)="openTermsOfUse()" />
      @if (imprintEnabled) {
        <kavo-settings-entry hasArrow icon="description" label="INFO.imprint" (click)="openImprint()" />
      }
      @if (isSpecialSystem()) {
        <kavo-settings-entry hasArrow icon="settings" [label]="iconEntry" (click)="selectIcon()" />
      }
      <kavo-settings-entry hasArrow icon="description" label="INFO.licenses" (click)="openSourceLicenses()" />
    </kavo-dialog-page>
  `,
  styles: `
    .version {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      min-height: 64px;
      padding: 8px 12px 8px 24px;
      color: var(--text-medium);
      font: var(--font-small);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InfoComponent implements OnInit {
  private readonly dialogs = inject(DialogService);
  private readonly theme = inject(ThemeService);

  protected readonly imprintEnabled = inject(RuntimeConfigService).imprintEnabled;
  protected readonly makerAddress = environment.makerAddress;
  /** The same in every language. */
  protected readonly iconEntry = 'Icon anpassen' as TranslatedText;
  protected readonly version = signal(serverAppVersion);
  protected readonly isSpecialSystem = signal(false);
  /**
   * No time limit applies: the taps add up across pauses until the count is reached or the dialog
   * is closed. Nothing displays the counters, so they need not be signals.
   */
  private clicksDarkmode = 0;
  private clicksNotificationPermission = 0;

  /**
   * Angular does not wait for this promise, so the page is drawn first and the signals bring the
   * shell's answers in later. In a browser the shell is not asked, and both signals keep their
   * first values.
   */
  async ngOnInit(): Promise<void> {
    if (isNativeApp) {
      const shell = await nativeShell();
      this.isSpecialSystem.set(await shell.isSpecialSystem());
      // A server version 2.1 in an app 5.0 reads "2.1_5.0".
      this.version.set(`${serverAppVersion}_${await shell.getMobileAppVersion()}`);
    }
  }

  protected openPrivacyPolicy(): void {
    this.openLegalPage('INFO.privacyPolicy', 'privacy');
  }

  protected openTermsOfUse(): void {
    this.openLegalPage('INFO.termsOfUse', 'tos');
  }

  protected openImprint(): void {
    this.openLegalPage('INFO.imprint', 'imprint');
  }

  protected openSourceLicenses(): void {
    this.dialogs.modal(() => import('./licenses.component').then((m) => m.LicensesComponent));
  }

  /**
   * The entry that calls this appears only once the shell has reported a special system, so it is
   * never offered in a browser.
   */
  protected async selectIcon(): Promise<void> {
    await (await nativeShell()).chooseAppIcon();
  }

  protected darkModeSwitch(): void {
    // Counted up before it is compared: the tenth tap turns 9 into 10 and toggles. Starting again
    // from 0 lets ten more taps toggle back.
    if (++this.clicksDarkmode === TAPS) {
      this.clicksDarkmode = 0;
      this.theme.toggleDarkTheme();
    }
  }

  protected showNotificationPermission(): void {
    if (++this.clicksNotificationPermission === TAPS) {
      this.clicksNotificationPermission = 0;
      // Adds to the text shown, so "2.1" becomes "2.1, Notifications: granted", and ten further
      // taps add the permission once more, as it is by then.
      this.version.update((version) => `${version}, Notifications: ${getNotificationPermission()}`);
    }
  }

  /**
   * The page is the last part of a path on the app's own origin: 'tos' opens /about/tos there. The
   * title is a translation key, the same one that labels the entry.
   */
  private openLegalPage(title: TextKey, page: string): void {
    this.dialogs.modal(
      () => import('@kavo/ui/viewers/custom-link.component').then((m) => m.CustomLinkComponent),
      { title, url: `${location.origin}/about/${page}` },
    );
  }
}
