import { type ErrorHandler, Injectable } from '@angular/core';
import { reportError } from '../error-reporting/error-reporting';
import { fetchCodeAnew, isMissingCode } from '../start-up/missing-code';

/** Whatever nobody caught ends here. */
@Injectable()
export class GlobalErrorHandler implements ErrorHandler {
  handleError(error: unknown): void {
    void this.handle(error);
  }

  private async handle(error: unknown): Promise<void> {
    if (!isMissingCode(error) || !(await fetchCodeAnew())) {
      reportError(error);
    }
  }
}
