/*
 * Collects the current and the new password, sends them to the identity server and turns a refusal
 * into a marked field or a message. The tenant's rules are asked for on opening and become the
 * validators of the new password's control. After a refusal the mapped error decides what follows:
 * empty a field, mark one, compare the two entries again, or load the rules past the cache. Each
 * of these paths ends with an invalid field or a snackbar.
 */
import { HttpErrorResponse } from '@angular/common/http';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  DestroyRef,
  inject,
  Injector,
  type OnInit,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  type AbstractControl,
  FormControl,
  FormGroup,
  ReactiveFormsModule,
  type ValidationErrors,
  Validators,
} from '@angular/forms';
import { AccountManagementService, type PasswordPolicy } from './account-management.service';
import { mapPasswordUpdateError, type PasswordErrorType } from './password-update-error';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { Result } from '@kavo/platform/requests/result';
import { retryWithPolicy } from '@kavo/platform/requests/retry-with-policy';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { finalize } from 'rxjs';
import { HintComponent } from './hint.component';
import { PasswordFieldComponent } from './password-field.component';
import { getSpecialCharacters, passwordEqualityValidator, validatorsOf } from './password-rules';

const MOST_RETRIES = 3;
/** The statuses with which a gateway says that the identity server did not answer. */
const UNANSWERED = [502, 504];

/** Changes the password at the identity server, by the tenant's rules. */
@Component({
  selector: 'kavo-account-password',
  imports: [DialogPageComponent, HintComponent, PasswordFieldComponent, ReactiveFormsModule, TranslatePipe],
  templateUrl: './account-password.component.html',
  styles: `
    kavo-password-field + kavo-password-field {
      margin-top: 20px;
    }

    kavo-password-field span {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AccountPasswordComponent implements OnInit {
  private readonly account = inject(AccountManagementService);
  private readonly dialog = inject(DialogReference);
  private readonly snackbars = inject(SnackbarService);
  private readonly injector = inject(Injector);
  private readonly untilDestroyed = inject(DestroyRef);
  private readonly currentField = viewChild.required<PasswordFieldComponent>('currentField');

  protected readonly username = inject(KeycloakFacade).getUsername();
  protected readonly specialCharacters = getSpecialCharacters().join(' ');
  protected readonly hideCurrent = signal(true);
  protected readonly hideNew = signal(true);
  protected readonly hideConfirm = signal(true);
  protected readonly saveInProgress = signal(false);

  /**
   * Lenient values that hold until the tenant's rules arrive, and stay if loading them fails. This
   * is no signal, so replacing it redraws nothing; the view follows because the validators run
   * right after and the form emits.
   */
  protected passwordPolicy: PasswordPolicy = {
    minimum_length: 2,
    uppercase_required: false,
    lowercase_required: false,
    digit_required: false,
    special_character_required: false,
  };
  protected readonly passwordForm = new FormGroup({
    current: new FormControl('', { nonNullable: true, validators: Validators.required }),
    newPassword: new FormGroup(
      {
        // The identity server's rules come later.
        new: new FormControl('', { nonNullable: true, validators: Validators.required }),
        confirm: new FormControl('', { nonNullable: true }),
      },
      { validators: passwordEqualityValidator },
    ),
  });

  constructor() {
    const changes = inject(ChangeDetectorRef);
    // With OnPush, a change that code makes to the form, such as setErrors after a refusal, would
    // not redraw the view by itself. Without an argument takeUntilDestroyed needs an injection
    // context, hence the constructor.
    this.passwordForm.events.pipe(takeUntilDestroyed()).subscribe(() => changes.markForCheck());
  }

  protected get f() {
    return this.passwordForm.controls;
  }

  protected get newControlErrors(): ValidationErrors {
    return this.f.newPassword.controls.new.errors ?? {};
  }

  protected get minLength(): number {
    return this.passwordPolicy.minimum_length;
  }

  ngOnInit(): void {
    this.getPasswordPolicy();
  }

  protected isWrong({ invalid, touched }: AbstractControl): boolean {
    return invalid && touched;
  }

  protected submit(): void {
    // isWrong holds only for touched controls, so a field that was never visited would not show
    // its error.
    this.passwordForm.markAllAsTouched();
    if (!this.f.current.value) {
      return;
    }
    this.saveInProgress.set(true);
    const { new: newPassword, confirm: confirmation } = this.f.newPassword.getRawValue();
    // A repeat subscribes again and so asks for the token anew. The retry has to stand before
    // Result.pipe(), which hands a failure on as a value: behind it no error would be left to
    // repeat.
    this.account
      .updatePassword({ currentPassword: this.f.current.value, newPassword, confirmation })
      .pipe(
        retryWithPolicy({ retryLimit: MOST_RETRIES, retryCondition: isWorthRetrying }),
        Result.pipe(),
        finalize(() => this.saveInProgress.set(false)),
        takeUntilDestroyed(this.untilDestroyed),
      )
      .subscribe((result) => {
        if (Result.isSuccess(result)) {
          this.snackbars.dispatchStandard('ACCOUNT.password.response.200', { withTranslation: true });
          this.dialog.close();
          return;
        }
        const error = mapPasswordUpdateError(result.failure);
        if (error.tag === 'BadRequest') {
          this.handleError(error.errorType);
        } else {
          this.showFailure();
        }
      });
  }

  private handleError(error: PasswordErrorType): void {
    const { current, newPassword } = this.f;
    switch (error) {
      case 'InvalidPassword':
        // Empty, the required control is invalid, and submit has touched it, so isWrong marks it.
        current.setValue('');
        // This runs in a subscription, outside an injection context, so the injector has to be
        // handed over.
        afterNextRender(() => this.currentField().focus(), { injector: this.injector });
        break;
      case 'HistoryPassword':
        // No validator knows this error, so it lasts only until the control is validated again,
        // for instance at the next typed character.
        newPassword.controls.new.setErrors({ usedPassword: true });
        break;
      case 'ConfirmationMismatch':
        newPassword.updateValueAndValidity();
        this.showUnmarkedFailure();
        break;
      case 'Unspecified':
        this.showFailure();
        break;
      default:
        // The rules have changed since the dialog was opened.
        this.getPasswordPolicy(false);
    }
  }

  private getPasswordPolicy(useCache = true): void {
    this.account
      .getPasswordPolicy(useCache)
      .pipe(Result.pipe(), takeUntilDestroyed(this.untilDestroyed))
      .subscribe((result) => {
        if (Result.isSuccess(result)) {
          this.passwordPolicy = result.data;
          this.updatePasswordValidators();
        } else {
          reportError(result.failure);
        }
        // Only a refusal asks without the cache. By now the new validators have run: a password
        // that breaks a changed rule is marked, and the message is needed only if the form still
        // passes.
        if (!useCache) {
          this.showUnmarkedFailure();
        }
      });
  }

  private updatePasswordValidators(): void {
    const { new: control } = this.f.newPassword.controls;
    // Replaces the whole set, Validators.required included, so validatorsOf must return all that a
    // new password has to meet. Setting validators checks nothing yet; without a run the control
    // would keep its old errors.
    control.setValidators(validatorsOf(this.passwordPolicy));
    control.updateValueAndValidity();
  }

  /** Nobody would know of a refusal that leaves every field as it was. */
  private showUnmarkedFailure(): void {
    if (this.passwordForm.valid) {
      this.showFailure();
    }
  }

  private showFailure(): void {
    this.snackbars.dispatchError('ACCOUNT.password.response.0', { withTranslation: true });
  }
}

/** Without an answer the password may have been changed already; the same change again would then be refused. */
function isWorthRetrying(error: unknown): boolean {
  // 500 and 503 are above 498 and not in the list, so they are repeated. 502 and 504 are in it,
  // and a lost connection has status 0, so these fail at once, as does a 400, which handleError
  // deals with.
  return error instanceof HttpErrorResponse && error.status > 498 && !UNANSWERED.includes(error.status);
}
