import { ChangeDetectionStrategy, ChangeDetectorRef, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { AccountManagementService } from './account-management.service';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { isNormalUser } from '@kavo/model/users/user';
import { RemoteData } from '@kavo/platform/requests/remote-data';
import { EMAIL_REGEX } from '@kavo/platform/text/address-patterns';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { first } from 'rxjs';

/** Changes the address to which the identity server writes when somebody has forgotten the password. */
@Component({
  selector: 'kavo-account-email',
  imports: [DialogPageComponent, ReactiveFormsModule, TranslatePipe],
  template: `
    <kavo-dialog-page
      title="ACCOUNT.email.title"
      action="ACCOUNT.email.save"
      form="email"
      [canAct]="email.dirty && email.valid"
      [isBusy]="isSaving()"
    >
      <form id="email" class="form" (submit)="$event.preventDefault(); updateEmail(email.value)">
        <div class="field-box" [class.error]="isWrong()">
          <input
            id="email-address"
            type="email"
            autocomplete="email"
            dir="ltr"
            aria-describedby="email-error email-message"
            [attr.aria-invalid]="isWrong()"
            [formControl]="email"
          />
          <span
            ><label for="email-address">{{ 'ACCOUNT.email.label' | translate }}</label></span
          >
          <small id="email-error" aria-live="polite">
            @if (isWrong()) {
              {{ 'ACCOUNT.email.invalid' | translate }}
            }
          </small>
        </div>
        <p id="email-message">{{ 'ACCOUNT.email.message' | translate }}</p>
      </form>
    </kavo-dialog-page>
  `,
  styles: `
    p {
      margin-top: 12px;
      padding-inline: 16px;
      color: var(--text-medium);
      font: var(--font-small);
      text-wrap: pretty;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AccountEmailComponent {
  private readonly account = inject(AccountManagementService);
  private readonly dialog = inject(DialogReference);
  private readonly snackbars = inject(SnackbarService);
  private readonly users = inject(UsersFacade);
  private readonly actorId = inject(KeycloakFacade).getId();

  protected readonly email = new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, Validators.pattern(EMAIL_REGEX)],
  });
  protected readonly updateEmailStatus = signal<RemoteData<unknown>>(RemoteData.NotAsked());

  constructor() {
    const changes = inject(ChangeDetectorRef);
    this.email.events.pipe(takeUntilDestroyed()).subscribe(() => changes.markForCheck());
    this.users
      .getUserById(this.actorId)
      .pipe(first(isNormalUser), takeUntilDestroyed())
      .subscribe(({ email = '' }) => this.email.pristine && this.email.reset(email));
  }

  protected isWrong(): boolean {
    return this.email.invalid && this.email.touched;
  }

  protected isSaving(): boolean {
    return RemoteData.isLoading(this.updateEmailStatus());
  }

  /** Goes on when the dialog is closed meanwhile. */
  protected updateEmail(email: string): void {
    this.account
      .updateProfile({ email })
      .pipe(
        RemoteData.pipe(),
        RemoteData.streamOps.tap<unknown, unknown>({
          failure: () => this.snackbars.dispatchError('ACCOUNT.email.response.0', { withTranslation: true }),
          success: () => {
            this.users.emailUpdated(this.actorId, email);
            this.dialog.close();
            this.snackbars.dispatchStandard('ACCOUNT.email.response.200', { withTranslation: true });
          },
        }),
      )
      .subscribe((status) => this.updateEmailStatus.set(status));
  }
}
