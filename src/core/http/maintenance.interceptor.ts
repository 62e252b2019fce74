import {
  HttpErrorResponse,
  type HttpEvent,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
} from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { catchError, EMPTY, throwError, type Observable } from 'rxjs';
import { SnackbarService } from '../snackbar/snackbar.service';
import { isFirstTime } from '../start-up/is-first-time';
import { nameOfChange } from './name-of-change';

/**
 * Sends the page to the maintenance page when the server says that it is down for work. The request ends without an answer,
 * which for a change counts as a failure; what is said of that is said by the next page of the app. While only the identity
 * server is down, people go on in their page, and the renewal of their token tries again.
 *
 * A company's firewall may refuse a single change with the same status, for ever. So on each device a kind of change takes the page
 * away only once, and then just fails, also after others of its kind got through. A real maintenance is noticed by what the page
 * reads.
 */
@Injectable()
export class MaintenanceInterceptor implements HttpInterceptor {
  private readonly snackbars = inject(SnackbarService);

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    return next.handle(request).pipe(
      catchError((error: unknown) => {
        const change = nameOfChange(request) ?? '';
        if (
          error instanceof HttpErrorResponse &&
          error.status === 503 &&
          !request.url.startsWith(`${endpoints.auth}/`) &&
          (request.method === 'GET' || isFirstTime('left for maintenance', change, localStorage))
        ) {
          this.snackbars.cutOff(change);
          location.replace(endpoints.pages.maintenance);
          return EMPTY;
        }
        return throwError(() => error);
      }),
    );
  }
}
