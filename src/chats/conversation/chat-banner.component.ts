import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { isNormalUser } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { InfoBannerComponent } from '@kavo/ui/feedback/info-banner.component';
import { AbsentUntilComponent } from '@kavo/ui/inputs/date/absent-until.component';
import { keepUserFresh } from '@kavo/users/profiles/keep-user-fresh';
import { switchMap } from 'rxjs';

/** Tells before one writes that somebody is away, or has never been here. */
@Component({
  selector: 'kavo-chat-banner',
  imports: [AbsentUntilComponent, InfoBannerComponent, TranslatePipe],
  template: `
    @if (absentUntil(); as endDateTime) {
      <kavo-info-banner clickable (clicked)="showProfile.emit()">
        <kavo-absent-until kavoBannerHeader [endDateTime]="endDateTime" />
      </kavo-info-banner>
    } @else if (partner()?.loginStatus === 'neverLoggedIn') {
      <kavo-info-banner>
        <span kavoBannerBody>{{
          'kavoWeb.profile.hasNeverLoggedIn' | translate: { userName: partner()?.displayName }
        }}</span>
      </kavo-info-banner>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatBannerComponent {
  readonly userId = input.required<string>();
  readonly showProfile = output();

  private readonly users = inject(UsersFacade);
  private readonly showsAbsences = inject(RuntimeConfigService).onLeaveMessageEnabled;

  private readonly user = toSignal(
    toObservable(this.userId).pipe(switchMap((id) => this.users.getUserById(id))),
  );
  protected readonly partner = computed(() => {
    const user = this.user();
    return isNormalUser(user) ? user : undefined;
  });
  protected readonly absentUntil = computed(() =>
    this.showsAbsences ? this.partner()?.absenceNote?.endDateTime : undefined,
  );

  constructor() {
    keepUserFresh(this.userId);
  }
}
