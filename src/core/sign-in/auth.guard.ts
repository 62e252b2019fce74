import { inject, Injectable } from '@angular/core';
import { KeycloakFacade } from './keycloak.facade';

/** Keeps the feature areas from loading before the user is signed in. */
@Injectable({ providedIn: 'root' })
export class AuthGuard {
  private readonly keycloak = inject(KeycloakFacade);

  canLoad(): boolean {
    return this.keycloak.isAuthenticated();
  }
}
