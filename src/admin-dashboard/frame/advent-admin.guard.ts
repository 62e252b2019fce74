import { inject, Injectable } from '@angular/core';
import { Router, type UrlTree } from '@angular/router';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';

@Injectable({ providedIn: 'root' })
export class AdventAdminGuard {
  private readonly config = inject(RuntimeConfigService);
  private readonly router = inject(Router);

  canActivate(): boolean | UrlTree {
    return this.config.adventCalendarEnabled || this.router.parseUrl('/admin-dashboard');
  }
}
