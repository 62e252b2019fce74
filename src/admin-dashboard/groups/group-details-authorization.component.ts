/*
 * Shows two radio buttons, for all members or only for admins, and reports which one was chosen.
 * It keeps no state and saves nothing: the marked button follows the input, and the parent has to
 * store the reported value and pass it back in.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { CardComponent } from '../frame/card.component';

/** Who may publish in a group. */
@Component({
  selector: 'kavo-group-details-authorization',
  imports: [CardComponent, TranslatePipe],
  template: `
    <kavo-card icon="admin_panel_settings" title="ADMIN_DASHBOARD.GROUP.CONFIGURATION.authorization">
      <div>
        <h3 id="who-may-publish">
          {{ 'ADMIN_DASHBOARD.GROUP.CONFIGURATION.authorizationQuestionTitle' | translate }}
        </h3>
        <p>{{ 'ADMIN_DASHBOARD.GROUP.CONFIGURATION.authorizationQuestion' | translate }}</p>
      </div>
      <div role="radiogroup" aria-labelledby="who-may-publish">
        <label class="choice">
          <input
            type="radio"
            class="dot"
            name="who-may-publish"
            [checked]="memberCanPublish()"
            (change)="memberCanPublishChanged.emit(true)"
          />
          {{ 'ADMIN_DASHBOARD.GROUP.CONFIGURATION.allMembers' | translate }}
        </label>
        <label class="choice">
          <input
            type="radio"
            class="dot"
            name="who-may-publish"
            [checked]="!memberCanPublish()"
            (change)="memberCanPublishChanged.emit(false)"
          />
          {{ 'ADMIN_DASHBOARD.GROUP.CONFIGURATION.onlyAdmins' | translate }}
        </label>
      </div>
    </kavo-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupDetailsAuthorizationComponent {
  /**
   * True marks the first button, false the second, so one of them is marked from the start.
   */
  readonly memberCanPublish = input.required<boolean>();
  /**
   * Emits the value that the chosen button stands for, not a mere sign to switch. Browsers fire
   * the event only on the button that becomes marked, so one choice gives one event.
   */
  readonly memberCanPublishChanged = output<boolean>();
}
