import { inject, Injectable } from '@angular/core';
import { Router, type UrlTree } from '@angular/router';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { isNormalUser, isSystemAdmin } from '@kavo/model/users/user';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { filter, map, take, type Observable } from 'rxjs';

/** The admin area is for administrators at a computer; for others it is not even loaded. Asked at every entry. */
@Injectable({ providedIn: 'root' })
export class AdminDashboardGuard {
  private readonly users = inject(UsersFacade);
  private readonly keycloak = inject(KeycloakFacade);
  private readonly router = inject(Router);

  canMatch(): Observable<boolean | UrlTree> {
    return this.users.getUserById(this.keycloak.getId()).pipe(
      filter(isNormalUser),
      take(1),
      map((user) => (isSystemAdmin(user) && !isMobileDevice()) || this.router.parseUrl('/')),
    );
  }
}
