/*
 * Gathers what the settings page shows about the signed-in user and opens the dialogs behind its
 * entries. Identity comes from Keycloak and the switches from the runtime configuration, both read
 * while the component is created; the user, the absence and the e-mail badge come from the stores
 * as signals that go on changing. The page holds no state of its own: the open methods only hand a
 * lazy import to the dialog service, or the user's id to the profile service.
 */
import { ChangeDetectionStrategy, Component, inject, type OnInit } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { isNormalUser } from '@kavo/model/users/user';
import { environment } from '@kavo/platform/environment/build';
import { AbsenceNoteFacade } from '@kavo/store/absence-notes/absence-note.facade';
import { AppFacade } from '@kavo/store/app-state/app.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { CountBadgeComponent } from '@kavo/ui/feedback/count-badge.component';
import { SkeletonComponent } from '@kavo/ui/feedback/skeleton.component';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { AbsentUntilComponent } from '@kavo/ui/inputs/date/absent-until.component';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { filter, map } from 'rxjs';
import { ProfileService } from '../profiles/profile.service';
import { LogoutService } from './logout.service';
import { SettingsEntryComponent } from './settings-entry.component';

/** The signed-in user's settings, and the way out. */
@Component({
  selector: 'kavo-account',
  imports: [
    AbsentUntilComponent,
    CountBadgeComponent,
    DialogPageComponent,
    SettingsEntryComponent,
    SkeletonComponent,
    TranslatePipe,
    UserAvatarComponent,
  ],
  templateUrl: './account.component.html',
  styles: `
    .section-label {
      padding-block: 12px 0;
    }

    .username {
      display: grid;
      gap: 4px;
      margin: 8px;
      padding: 16px;
      border-radius: var(--radius-card);
      background: var(--gray-100);
      color: var(--text-medium);
      font: var(--font-small);

      strong {
        color: var(--text);
        font: var(--font-heading);
        overflow-wrap: anywhere;
      }
    }

    .end {
      margin-top: 8px;
      padding-bottom: calc(16px + var(--safe-area-inset-bottom));
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AccountComponent implements OnInit {
  private readonly dialogs = inject(DialogService);
  private readonly keycloak = inject(KeycloakFacade);
  private readonly absenceNotes = inject(AbsenceNoteFacade);
  private readonly config = inject(RuntimeConfigService);
  private readonly profiles = inject(ProfileService);
  protected readonly logoutService = inject(LogoutService);

  /**
   * Fields are initialised from top to bottom, so whatever reads this.keycloak, this.config or
   * this.absenceNotes has to stay below their injection.
   */
  protected readonly kavoUserIsBrokered = this.keycloak.getIsBrokered();
  protected readonly username = this.keycloak.getUsername();
  protected readonly customUsernameLabel = this.config.customUsernameLabel;
  protected readonly onLeaveMessageEnabled = this.config.onLeaveMessageEnabled;
  /**
   * Takes both the runtime switch and a build that names a help centre, since the links of the
   * feedback dialog start with that origin.
   */
  protected readonly helpAndFeedbackEnabled =
    this.config.helpAndFeedbackEnabled && environment.helpCenter.origin !== '';

  /**
   * Undefined until the store yields a user that passes isNormalUser. Other values are dropped by
   * the filter, so they neither fill the signal nor clear a user it already holds.
   */
  protected readonly actor = toSignal(
    inject(UsersFacade).getUserById(this.keycloak.getId()).pipe(filter(isNormalUser)),
  );
  /**
   * Each state but 'ready' counts as loading. Before the first state arrives the signal is
   * undefined, which is neither true nor false.
   */
  protected readonly isLoadingAbsence = toSignal(
    this.absenceNotes.state$.pipe(map((state) => state !== 'ready')),
  );
  protected readonly presentActorAbsence = toSignal(this.absenceNotes.presentActorAbsenceNote$);
  protected readonly isEmailMissing = toSignal(inject(AppFacade).showActorEmailMissingBadge$);

  ngOnInit(): void {
    // The signals above have subscribed while the component was created, so they already listen
    // when this sets the loading off.
    this.absenceNotes.initActorAbsence();
  }

  protected openProfile(userId: string): void {
    this.profiles.open(userId);
  }

  protected openAbsenceNote(): void {
    // The import sits in a function, so the dialog's code is asked for only when that function is
    // called. The second argument is the place for values given to the dialog; it is undefined
    // here so that the options can follow.
    this.dialogs.modal(
      () => import('../absence/absence-note-dialog.component').then((m) => m.AbsenceNoteDialogComponent),
      undefined,
      { disableClose: false },
    );
  }

  protected openEmailDialog(): void {
    this.dialogs.modal(() => import('./account-email.component').then((m) => m.AccountEmailComponent));
  }

  protected openPasswordDialog(): void {
    this.dialogs.modal(() => import('./account-password.component').then((m) => m.AccountPasswordComponent));
  }

  protected openFeedback(): void {
    this.dialogs.modal(() => import('./feedback.component').then((m) => m.FeedbackComponent));
  }

  protected openInfo(): void {
    this.dialogs.modal(() => import('./info.component').then((m) => m.InfoComponent));
  }
}
