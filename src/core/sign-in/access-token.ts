import { inject, Injectable, InjectionToken } from '@angular/core';
import { defer, Observable } from 'rxjs';
import { KeycloakFacade } from './keycloak.facade';

export const TOKEN_CALLBACK = new InjectionToken<() => Observable<string>>('Authentication.TokenCallback', {
  providedIn: 'root',
  factory: () => {
    const keycloak = inject(KeycloakFacade);
    return () => keycloak.updateToken$();
  },
});

/** A stream of one current access token; every subscription asks afresh. */
@Injectable({ providedIn: 'root' })
export class AccessToken extends Observable<string> {
  constructor() {
    const callback = inject(TOKEN_CALLBACK);
    super((subscriber) => defer(callback).subscribe(subscriber));
  }
}
