import {
  type HttpEvent,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
} from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { first, switchMap, type Observable } from 'rxjs';
import { AccessToken } from '../sign-in/access-token';
import { isApiAddress } from './is-api-address';

@Injectable()
export class BearerTokenInterceptor implements HttpInterceptor {
  private readonly accessToken = inject(AccessToken);

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    if (!isApiAddress(request.url)) {
      return next.handle(request);
    }
    return this.accessToken.pipe(
      first(),
      switchMap((token) => next.handle(request.clone({ setHeaders: { Authorization: `Bearer ${token}` } }))),
    );
  }
}
