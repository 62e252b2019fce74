import { inject, Injectable } from '@angular/core';
import { Router, type UrlTree } from '@angular/router';
import { environment } from '@kavo/platform/environment/build';
import { of, type Observable } from 'rxjs';
import { ENVIRONMENT_NAME, WEB_ORIGIN } from '@kavo/core/environment.tokens';

/** Opens a route on development installations only. */
@Injectable({ providedIn: 'root' })
export class DevEnvironmentGuard {
  private readonly isOpen =
    inject(ENVIRONMENT_NAME) === 'dev' || isDevelopmentHost(new URL(inject(WEB_ORIGIN)).hostname);
  private readonly startPage = inject(Router).parseUrl('/');

  canActivate(): Observable<boolean | UrlTree> {
    return of(this.isOpen || this.startPage);
  }
}

function isDevelopmentHost(host: string): boolean {
  const { developmentDomain } = environment;
  return (
    ['localhost', '127.0.0.1'].includes(host) ||
    (developmentDomain !== '' && host.endsWith(`.${developmentDomain}`))
  );
}
