import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable, signal } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { retryHttp } from '@kavo/core/http/retry-http';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Post } from '@kavo/model/posts/post';
import { catchError, EMPTY, finalize, type Observable } from 'rxjs';

/** Sends the post of a dialog, which provides it. A dialog that is closed meanwhile does not stop it. */
@Injectable()
export class PostRequest {
  readonly isRunning = signal(false);

  private readonly snackbars = inject(SnackbarService);

  /** Emits the answer; a failure is told to the user and reported together with what `report` says. */
  send(
    request: Observable<Post>,
    texts: 'CREATE_POST' | 'EDIT_POST',
    report: Record<string, unknown>,
  ): Observable<Post> {
    this.isRunning.set(true);
    return request.pipe(
      retryHttp({ retryableStatus: [401, 500], retryLimit: 3, startDelay: 500, backOffFactor: 2 }),
      catchError((error: unknown) => {
        const isForbidden = error instanceof HttpErrorResponse && error.status === 403;
        this.snackbars.dispatchError(`${texts}.failure.${isForbidden ? '403' : 'default'}`, {
          withTranslation: true,
        });
        const action = texts === 'CREATE_POST' ? 'creating' : 'editing';
        reportError(
          `[POST CREATION FAILED] There was an error while ${action} a post! ${JSON.stringify({ error, ...report })}`,
        );
        return EMPTY;
      }),
      finalize(() => this.isRunning.set(false)),
    );
  }
}
