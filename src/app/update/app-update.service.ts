import { inject, Injectable } from '@angular/core';
import { API_VERSION } from '@kavo/core-api/api-version';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { isShellOutdated } from '@kavo/platform/device/outdated-app';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { environment } from '@kavo/platform/environment/build';
import {
  readEnvironmentCookies,
  readServerApiVersion,
  readServerAppVersion,
  serverApiVersion,
  serverAppVersion,
} from '@kavo/platform/environment/cookies';
import { fetchNoCache } from '@kavo/platform/requests/fetch-no-cache';
import { AppActions } from '@kavo/store/app-state/app.actions';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { Store } from '@ngrx/store';
import { firstValueFrom } from 'rxjs';

const POLL_PERIOD = 900_000;
const START_PAGE = 'index.html';

/** The start page of each build names code of its own. */
const codeOf = (page: Document) => page.querySelector('script[type=module]')?.getAttribute('src');

async function bringsOtherBuild(answer: Response): Promise<boolean> {
  const page = new DOMParser().parseFromString(answer.ok ? await answer.text() : '', 'text/html');
  const code = codeOf(page);
  return !!code && code !== codeOf(document);
}

/** Finds out that the server has a newer app, or needs one. */
@Injectable({ providedIn: 'root' })
export class AppUpdateService {
  private readonly store = inject(Store);
  private readonly appUpdateDialog = inject(DialogService).fullScreenDialogBuilder<unknown, void>(
    () => import('./app-update.component').then((m) => m.AppUpdateComponent),
    { disableClose: true, isPermanent: true },
  );
  /** Of the start page as it was when this page was loaded; undefined until that is known. */
  private etag?: string | null;
  private demand?: Promise<unknown>;

  detectAppUpdate(): void {
    void this.forceUpdateMobileApp();
    const readStartPage = () => void this.readStartPage().catch(() => undefined);
    readStartPage();
    navigator.serviceWorker?.addEventListener('controllerchange', readStartPage);
    void this.poll();
  }

  async forceUpdateMobileApp(): Promise<void> {
    if (isNativeApp) {
      const version = await (await nativeShell()).getMobileAppVersion();
      if (version !== null && isShellOutdated(version)) {
        this.appUpdateDialog();
      }
    }
  }

  private async poll(): Promise<void> {
    const isOver = await this.look().catch(() => false);
    if (!isOver) {
      setTimeout(() => void this.poll(), POLL_PERIOD);
    }
  }

  /**
   * After a release the background worker shows the former build, until it has stored the next one. Such a page has met the
   * cookies of today already when it was loaded.
   */
  private async readStartPage(): Promise<void> {
    const answer = await fetch(START_PAGE);
    this.etag ??= answer.headers.get('ETag');
    if (!environment.production || !(await bringsOtherBuild(answer))) {
      return;
    }
    this.store.dispatch(AppActions.appUpdateAvailable());
    if (API_VERSION < readServerApiVersion()) {
      await this.demandUpdate();
    }
  }

  /** Whether something was found: only a reload can change anything after that. */
  private async look(): Promise<boolean> {
    const { etag } = this;
    const { status } = await fetchNoCache(START_PAGE, 'GET', [{ name: 'If-None-Match', value: etag ?? '' }]);
    if (!environment.production) {
      return false;
    }
    if (serverApiVersion < readServerApiVersion()) {
      await this.demandUpdate();
      return false;
    }
    if (serverAppVersion && serverAppVersion !== readServerAppVersion()) {
      // Asked before the ETag was known, the server sends any page as a new one.
      if (status !== 304 && etag !== undefined) {
        this.store.dispatch(AppActions.appUpdateAvailable());
        return true;
      }
      if (status === 304) {
        readEnvironmentCookies();
      }
    }
    return false;
  }

  /** It stays until the page goes; if it closes after all, its code could not be loaded. */
  private async demandUpdate(): Promise<void> {
    this.demand ??= firstValueFrom(this.appUpdateDialog().afterClosed()).finally(
      () => (this.demand = undefined),
    );
    await this.demand;
  }
}
