import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { BodyWithMentionsComponent } from '@kavo/content/mentions/body-with-mentions.component';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { isNormalUser } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { InfoBannerComponent } from '@kavo/ui/feedback/info-banner.component';
import { AbsentUntilComponent } from '@kavo/ui/inputs/date/absent-until.component';
import { switchMap } from 'rxjs';

/** Says that somebody is away, or has never been here. */
@Component({
  selector: 'kavo-profile-banner',
  imports: [AbsentUntilComponent, BodyWithMentionsComponent, InfoBannerComponent, TranslatePipe],
  template: `
    @if (absence(); as note) {
      <kavo-info-banner>
        <kavo-absent-until kavoBannerHeader [endDateTime]="note.endDateTime" />
        @if (note.mentions && note.description) {
          <kavo-body-with-mentions
            kavoBannerBody
            [text]="note.description"
            [mentions]="note.mentions"
            [fromMe]="true"
            (showProfile)="showProfile.emit($event)"
          />
        }
      </kavo-info-banner>
    } @else if (user()?.loginStatus === 'neverLoggedIn') {
      <kavo-info-banner>
        <span kavoBannerBody>{{
          'kavoWeb.profile.hasNeverLoggedIn' | translate: { userName: user()?.displayName }
        }}</span>
      </kavo-info-banner>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProfileBannerComponent {
  readonly userId = input.required<string>();
  /** Somebody whom the absence note names. */
  readonly showProfile = output<string>();

  private readonly users = inject(UsersFacade);
  private readonly showsAbsences = inject(RuntimeConfigService).onLeaveMessageEnabled;

  private readonly record = toSignal(
    toObservable(this.userId).pipe(switchMap((id) => this.users.getUserById(id))),
  );
  protected readonly user = computed(() => {
    const record = this.record();
    return isNormalUser(record) ? record : undefined;
  });
  protected readonly absence = computed(() => {
    const note = this.user()?.absenceNote;
    return this.showsAbsences && note?.endDateTime ? note : undefined;
  });
}
