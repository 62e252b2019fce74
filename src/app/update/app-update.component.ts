import { ChangeDetectionStrategy, Component, signal, type OnInit } from '@angular/core';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { isShellOutdated } from '@kavo/platform/device/outdated-app';
import { isIosNative, isNativeApp } from '@kavo/platform/device/platform-flags';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { hardReload } from '@kavo/platform/page/hard-reload';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

/** Stands before the app until it has been brought up to date. */
@Component({
  selector: 'kavo-app-update',
  imports: [TranslatePipe],
  template: `
    <img src="/assets/img/update/force-update.svg" alt="forced app update" width="240" height="180" />
    <h1>{{ 'UPDATE.title' | translate }}</h1>
    <p>{{ 'UPDATE.body' | translate }}</p>
    @if (appUpdateCase() === 'store') {
      <a class="btn primary large" target="_blank" rel="noopener" [href]="mobileAppLink">{{
        'UPDATE.buttonText' | translate
      }}</a>
    } @else if (!isNativeApp || appUpdateCase() === 'app') {
      <button type="button" class="btn primary large" (click)="reloadOnUpdate($event)">
        {{ 'UPDATE.buttonText' | translate }}
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      place-content: center;
      justify-items: center;
      gap: 16px;
      height: 100%;
      padding: 24px;
      overflow: auto;
      text-align: center;
    }

    h1 {
      font: var(--font-display);
      letter-spacing: -0.02em;
    }

    p {
      max-width: 40ch;
      margin-bottom: 8px;
      color: var(--text-medium);
      text-wrap: balance;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AppUpdateComponent implements OnInit {
  protected readonly isNativeApp = isNativeApp;
  /** Whether the installed app has to be replaced or only reloaded; unknown at first. */
  protected readonly appUpdateCase = signal<'none' | 'store' | 'app'>('none');
  protected readonly mobileAppLink = isIosNative ? endpoints.iosAppLink : endpoints.androidAppLink;

  async ngOnInit(): Promise<void> {
    if (isNativeApp) {
      const version = await (await nativeShell()).getMobileAppVersion();
      this.appUpdateCase.set(version !== null && isShellOutdated(version) ? 'store' : 'app');
    }
  }

  protected reloadOnUpdate(event: Event): void {
    stopEvent(event);
    void hardReload();
  }
}
