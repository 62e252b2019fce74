import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormRecord, ReactiveFormsModule } from '@angular/forms';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { isNormalUser, type NormalUser, type User, type UserProfile } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { filter, type Observable } from 'rxjs';
import { ActorAvatarComponent } from './actor-avatar.component';
import { keepUserFresh } from './keep-user-fresh';
import { ProfileConsentComponent } from './profile-consent.component';
import { profileFields } from './profile-fields';

/** The signed-in user's own profile, to be edited. */
@Component({
  selector: 'kavo-actor-profile',
  imports: [
    ActorAvatarComponent,
    DialogPageComponent,
    ProfileConsentComponent,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  template: `
    <kavo-dialog-page
      title="PROFILE.yourProfile"
      action="PROFILE.save"
      [canAct]="form.dirty"
      [isBusy]="isSaving()"
      (act)="save()"
    >
      @if (user(); as user) {
        <header class="identity">
          <kavo-actor-avatar [user]="user" />
          <h2>{{ user.displayName }}</h2>
        </header>
        <form class="form" autocomplete="off" [formGroup]="form">
          <fieldset>
            @for (field of fields; track field.name) {
              <label class="field-box" [for]="field.name">
                @if (field.kind === 'multiline') {
                  <textarea
                    rows="8"
                    dir="auto"
                    [id]="field.name"
                    [formControlName]="field.name"
                    [maxLength]="field.maxLength"
                  ></textarea>
                } @else {
                  <input
                    [type]="field.kind"
                    [dir]="field.kind === 'tel' ? 'ltr' : 'auto'"
                    [id]="field.name"
                    [formControlName]="field.name"
                    [maxLength]="field.maxLength"
                  />
                }
                <span>{{ field.label | translate }}</span>
              </label>
            }
          </fieldset>
          <kavo-profile-consent />
        </form>
      }
    </kavo-dialog-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActorProfileComponent {
  private readonly dialog = inject(DialogReference);
  private readonly users = inject(UsersFacade);
  private readonly snackbars = inject(SnackbarService);

  protected readonly fields = profileFields;
  protected readonly user = signal<NormalUser | undefined>(undefined);
  protected readonly form = new FormRecord(
    Object.fromEntries(profileFields.map(({ name }) => [name, new FormControl<string | null>(null)])),
  );
  protected readonly isSaving = signal(false);

  constructor() {
    askBeforeLeaving(() => this.form.dirty, {
      titleText: 'PROFILE.ignoreEdit.title',
      contentText: 'PROFILE.ignoreEdit.text_v2',
      confirmButtonText: 'PROFILE.ignoreEdit.confirm',
    });
    keepUserFresh(inject(KeycloakFacade).getId());
    (inject(DIALOG_DATA) as Observable<User | undefined>)
      .pipe(filter(isNormalUser), takeUntilDestroyed())
      .subscribe((user) => {
        this.user.set(user);
        this.fill(user.profile);
      });
  }

  protected save(): void {
    if (!navigator.onLine) {
      this.snackbars.dispatchError('ERROR.offlineMessage', { withTranslation: true });
      return;
    }
    this.isSaving.set(true);
    this.users.updateActorProfile(this.getChanges()).subscribe((isTaken) => {
      this.isSaving.set(false);
      if (isTaken) {
        this.dialog.close();
        this.snackbars.dispatchStandard('PROFILE.success.profileSaved', { withTranslation: true });
      } else {
        this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
      }
    });
  }

  /** Only what has been typed: the rest may be older than what another device has saved. */
  private getChanges(): UserProfile {
    const changed = Object.entries(this.form.controls).filter(([, { dirty }]) => dirty);
    return Object.fromEntries(changed.map(([name, { value }]) => [name, value]));
  }

  /** What has been typed stays. The rest follows the record. */
  private fill(profile: UserProfile): void {
    for (const { name } of profileFields) {
      const control = this.form.controls[name];
      if (control?.pristine) {
        control.setValue(profile[name] ?? null);
      }
    }
  }
}
