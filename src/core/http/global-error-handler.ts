import { type ErrorHandler, inject, Injectable, Injector } from '@angular/core';
import { Router } from '@angular/router';
import { reportError } from '../error-reporting/error-reporting';
import { SnackbarService } from '../snackbar/snackbar.service';
import { fetchCodeAnew, isMissingCode } from '../start-up/missing-code';
import { showStartError } from '../start-up/show-start-error';

/** Whatever nobody caught ends here. */
@Injectable()
export class GlobalErrorHandler implements ErrorHandler {
  /** The router needs an error handler itself. */
  private readonly injector = inject(Injector);

  handleError(error: unknown): void {
    void this.handle(error);
  }

  private async handle(error: unknown): Promise<void> {
    if (isMissingCode(error) && (await fetchCodeAnew(error.message))) {
      return;
    }
    reportError(error);
    if (!isMissingCode(error)) {
      return;
    }
    if (this.injector.get(Router).navigated) {
      const snackbars = this.injector.get(SnackbarService);
      snackbars.dispatchError('GLOBAL.loadFailed', { withTranslation: true });
    } else {
      // Without its first screen the page would stay empty.
      await showStartError();
    }
  }
}
