import {
  HttpErrorResponse,
  type HttpEvent,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
} from '@angular/common/http';
import { Injectable } from '@angular/core';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { catchError, EMPTY, throwError, type Observable } from 'rxjs';

/** Sends the page to the maintenance page when the server says that it is down for work. */
@Injectable()
export class MaintenanceInterceptor implements HttpInterceptor {
  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    return next.handle(request).pipe(
      catchError((error: unknown) => {
        if (error instanceof HttpErrorResponse && error.status === 503) {
          location.replace(endpoints.pages.maintenance);
          return EMPTY;
        }
        return throwError(() => error);
      }),
    );
  }
}
