import { type ErrorHandler, Injectable } from '@angular/core';
import { serverAppVersion } from '@kavo/platform/environment/cookies';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { fetchNoCache } from '@kavo/platform/requests/fetch-no-cache';
import { reportError } from '../error-reporting/error-reporting';
import { reloadOnce } from '../start-up/reload-once';

/** How loaders and browsers say that a piece of code could not be fetched, as after a new release. */
const MISSING_CODE =
  /Loading chunk \d+ failed|Failed to fetch dynamically imported module|error loading dynamically imported module|Importing a module script failed/;

/** Whatever nobody caught ends here. */
@Injectable()
export class GlobalErrorHandler implements ErrorHandler {
  handleError(error: unknown): void {
    if (error instanceof Error && MISSING_CODE.test(error.message)) {
      void this.fetchCodeAnew(error);
    } else {
      reportError(error);
    }
  }

  private async fetchCodeAnew(error: Error): Promise<void> {
    try {
      const { status } = await fetchNoCache(location.href);
      if (status === 503) {
        location.replace(endpoints.pages.maintenance);
      } else if (status < 400 && !reloadOnce('missing code', serverAppVersion ?? '')) {
        reportError(error);
      }
    } catch (fetchError) {
      console.error(`Could not fetch ${location.href}`, fetchError);
    }
  }
}
