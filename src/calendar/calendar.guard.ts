import { inject, Injectable } from '@angular/core';
import { Router, type UrlTree } from '@angular/router';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';

/** Companies without a calendar show their news instead. */
@Injectable({ providedIn: 'root' })
export class CalendarGuard {
  private readonly config = inject(RuntimeConfigService);
  private readonly router = inject(Router);

  canActivate(): boolean | UrlTree {
    return !!this.config.calendarEnabled || this.router.parseUrl('/newsfeed');
  }
}
