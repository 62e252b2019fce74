import {
  HttpErrorResponse,
  type HttpEvent,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
} from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { tapError } from '@kavo/platform/streams/stream-operators';
import { type Observable } from 'rxjs';
import { currentActor } from '../sign-in/current-actor';
import { KeycloakFacade } from '../sign-in/keycloak.facade';
import { isApiAddress } from './is-api-address';

/** Signs a user out whose account the server reports as deleted. */
@Injectable()
export class DeletedUserInterceptor implements HttpInterceptor {
  private readonly keycloak = inject(KeycloakFacade);

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    const answer = next.handle(request);
    return isApiAddress(request.url) ? answer.pipe(tapError((error) => this.signOutDeleted(error))) : answer;
  }

  private signOutDeleted(error: unknown): void {
    const { id } = currentActor;
    if (
      id &&
      error instanceof HttpErrorResponse &&
      error.status === 401 &&
      typeof error.error === 'string' &&
      error.error.includes(`User ${id} is deleted`)
    ) {
      this.keycloak.signInAnew('accountDeleted');
    }
  }
}
