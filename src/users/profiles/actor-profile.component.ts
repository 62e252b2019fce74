import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  Injectable,
  signal,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { holdPage } from '@kavo/core/navigation/hold-page';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { changesOf } from '@kavo/model/changes';
import { isNormalUser, type User, type UserProfile } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { editedRecord } from '@kavo/ui/inputs/edited-record';
import { filter, type Observable } from 'rxjs';
import { ActorAvatarComponent } from './actor-avatar.component';
import { keepUserFresh } from './keep-user-fresh';
import { ProfileConsentComponent } from './profile-consent.component';
import { profileFields } from './profile-fields';

/** What was refused when its dialog had been left already: the next one goes on with it. */
@Injectable({ providedIn: 'root' })
class RefusedProfile {
  changes: UserProfile = {};
}

/** The signed-in user's own profile, to be edited. */
@Component({
  selector: 'kavo-actor-profile',
  imports: [ActorAvatarComponent, DialogPageComponent, ProfileConsentComponent, TranslatePipe],
  template: `
    <kavo-dialog-page
      title="PROFILE.yourProfile"
      action="PROFILE.save"
      [canAct]="isChanged()"
      [isBusy]="isSaving()"
      (act)="save()"
    >
      @if (user(); as user) {
        <header class="identity">
          <kavo-actor-avatar [user]="user" />
          <h2>{{ user.displayName }}</h2>
        </header>
        <form class="form" autocomplete="off" (submit)="$event.preventDefault()">
          <fieldset>
            @for (field of fields; track field.name) {
              <label class="field-box" [for]="field.name">
                @if (field.kind === 'multiline') {
                  <textarea
                    #area
                    rows="8"
                    dir="auto"
                    [id]="field.name"
                    [value]="profile()[field.name]"
                    [maxLength]="field.maxLength"
                    (input)="write(field.name, area.value)"
                  ></textarea>
                } @else {
                  <input
                    #input
                    [type]="field.kind"
                    [attr.autocomplete]="field.kind === 'tel' ? 'tel' : null"
                    [dir]="field.kind === 'tel' ? 'ltr' : 'auto'"
                    [id]="field.name"
                    [value]="profile()[field.name]"
                    [maxLength]="field.maxLength"
                    (input)="write(field.name, input.value)"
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
  private readonly refused = inject(RefusedProfile);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly fields = profileFields;
  protected readonly user = toSignal(
    (inject(DIALOG_DATA) as Observable<User | undefined>).pipe(filter(isNormalUser)),
  );
  private readonly before = computed<UserProfile>(() => {
    const profile = this.user()?.profile;
    return Object.fromEntries(profileFields.map(({ name }) => [name, profile?.[name] ?? '']));
  });
  protected readonly profile = editedRecord(this.before);
  private readonly changes = computed(() => changesOf(this.before(), this.profile()));
  protected readonly isChanged = computed(() => Object.keys(this.changes()).length > 0);
  protected readonly isSaving = signal(false);

  constructor() {
    askBeforeLeaving(() => this.isChanged(), { isBeingSaved: () => this.isSaving() });
    this.profile.update((profile) => ({ ...profile, ...this.refused.changes }));
    this.refused.changes = {};
    keepUserFresh(inject(KeycloakFacade).getId());
  }

  protected write(field: keyof UserProfile, value: string): void {
    this.profile.update((profile) => ({ ...profile, [field]: value }));
  }

  protected save(): void {
    if (!navigator.onLine) {
      this.snackbars.dispatchError('ERROR.offlineMessage', { withTranslation: true });
      return;
    }
    const changes = this.changes();
    this.isSaving.set(true);
    const letGo = holdPage();
    this.users.updateActorProfile(changes).subscribe((isTaken) => {
      letGo();
      this.isSaving.set(false);
      if (isTaken) {
        this.dialog.close();
        this.snackbars.dispatchStandard('PROFILE.success.profileSaved', { withTranslation: true });
      } else {
        this.refused.changes = this.destroyRef.destroyed ? changes : {};
        this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
      }
    });
  }
}
