import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { AppFacade } from '@kavo/store/app-state/app.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { CountBadgeComponent } from '@kavo/ui/feedback/count-badge.component';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';

/** The signed-in user's own avatar, which opens the settings. It waits for no record: it is the way out, too. */
@Component({
  selector: 'kavo-account-button',
  imports: [CountBadgeComponent, TranslatePipe, UserAvatarComponent],
  template: `
    <button type="button" class="icon-btn" (click)="openAccountSettings()">
      <span class="with-badge">
        <kavo-user-avatar role="img" size="medium" [attr.aria-label]="userName" [user]="user()" />
        @if (isEmailMissing() && !isBrokered) {
          <kavo-count-badge size="small" value="showEmptyBadge" />
        }
      </span>
      <span class="sr">{{ 'HOME.MENU.accountSettings' | translate }}</span>
    </button>
  `,
  styles: `
    kavo-count-badge {
      inset: 0 0 auto auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AccountButtonComponent {
  private readonly keycloak = inject(KeycloakFacade);
  private readonly dialogs = inject(DialogService);

  protected readonly isBrokered = this.keycloak.getIsBrokered();
  protected readonly userName = this.keycloak.getFullName();
  protected readonly isEmailMissing = toSignal(inject(AppFacade).showActorEmailMissingBadge$);
  protected readonly user = toSignal(inject(UsersFacade).getUserById(this.keycloak.getId()));

  protected openAccountSettings(): void {
    this.dialogs.modal(() => import('./account.component').then((m) => m.AccountComponent));
  }
}
