import { ChangeDetectionStrategy, Component, DestroyRef, inject, type OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router, RouterLink, RouterOutlet } from '@angular/router';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { isNormalUser, isSystemAdmin } from '@kavo/model/users/user';
import { AdminDashboardUsersFacade } from '@kavo/store/admin-dashboard-users/admin-dashboard-users.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { LogoutService } from '@kavo/users/account/logout.service';
import { keepUserFresh } from '@kavo/users/profiles/keep-user-fresh';
import { first } from 'rxjs';
import { AdminDashboardNavigationComponent } from './admin-dashboard-navigation.component';

/** The admin area: its drawer, which is always open, and the page beside it. */
@Component({
  selector: 'kavo-admin-dashboard',
  imports: [AdminDashboardNavigationComponent, IconComponent, RouterLink, RouterOutlet, TranslatePipe],
  template: `
    <aside>
      <p class="name">Admin Dashboard</p>
      <kavo-admin-dashboard-navigation />
      <div class="exit">
        <a class="entry" routerLink="/">
          <kavo-icon class="way" name="arrow_back" />{{ 'ADMIN_DASHBOARD.GENERAL.toApp' | translate }}
        </a>
        <button type="button" class="entry danger" (click)="logoutService.logout()">
          <kavo-icon name="logout" />{{ 'ADMIN_DASHBOARD.GENERAL.logout' | translate }}
        </button>
        <p role="status">
          @if (logoutService.isSending()) {
            {{ 'kavoWeb.account.unsent.sending' | translate }}
          }
        </p>
      </div>
    </aside>
    <main><router-outlet /></main>
  `,
  styleUrls: ['./drawer-entry.scss', './admin-dashboard.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AdminDashboardComponent implements OnInit {
  private readonly users = inject(AdminDashboardUsersFacade);
  protected readonly logoutService = inject(LogoutService);

  constructor() {
    inject(DestroyRef).onDestroy(() => this.users.resetState());
    const router = inject(Router);
    const dialogs = inject(DialogService);
    const actorId = inject(KeycloakFacade).getId();
    // Whoever loses the role while inside is led out, also when the news of it was missed.
    keepUserFresh(actorId);
    inject(UsersFacade)
      .getUserById(actorId)
      .pipe(
        first((user) => isNormalUser(user) && !isSystemAdmin(user)),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        dialogs.openDialogs.toReversed().forEach((dialog) => dialog.close());
        void router.navigateByUrl('/');
      });
  }

  ngOnInit(): void {
    this.users.initializeStore();
  }
}
