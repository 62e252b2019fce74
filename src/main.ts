import { mergeApplicationConfig } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from '@kavo/app/app.component';
import { appConfig } from '@kavo/app/app.config';
import { provideStoreInspection } from '@kavo/app/provide-store-inspection';
import { initErrorReporting } from '@kavo/core/error-reporting/error-reporting';
import { earlyStart } from '@kavo/core/sign-in/early-start';
import { initEnvironment } from '@kavo/core/start-up/init-environment';
import { fetchCodeAnew, isMissingCode } from '@kavo/core/start-up/missing-code';
import { showStartError } from '@kavo/core/start-up/show-start-error';
import { waitForLogin } from '@kavo/core/start-up/wait-for-login';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { isStorageAllowed } from '@kavo/platform/environment/storage-access';
import { isPageLeaving } from '@kavo/platform/page/page-leaving';
import { loadLocaleData } from '@kavo/translations/load-locale-data';

async function start(): Promise<void> {
  if (earlyStart()?.isLeaving) {
    // Going back from the login may show this page as the browser remembers it, which is empty.
    addEventListener('pageshow', ({ persisted }) => persisted && location.reload());
    return;
  }
  // The background worker has put the start page in the place of the login, which could not be reached.
  if (location.href.startsWith(`${endpoints.auth}/`)) {
    return waitForLogin();
  }
  if (!isStorageAllowed()) {
    return showStartError('storageForbidden');
  }
  const localeData = loadLocaleData();
  await initEnvironment();
  await initErrorReporting();
  await localeData;
  const inspection = { providers: await provideStoreInspection() };
  await bootstrapApplication(AppComponent, mergeApplicationConfig(appConfig, inspection));
}

start().catch(async (error: unknown) => {
  console.error(error);
  // A page that leaves for the login cuts off what it was still loading.
  if (!isPageLeaving() && !(isMissingCode(error) && (await fetchCodeAnew(error.message)))) {
    await showStartError();
  }
});
