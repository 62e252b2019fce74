import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type User } from '@kavo/model/users/user';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { UserAvatarComponent } from './user-avatar.component';
import { UserDepartmentComponent } from './user-department.component';
import { UserNameComponent } from './user-name.component';

/** What the rows of people have in common: picture, name with its mark, department. */
@Component({
  selector: 'kavo-user-summary',
  imports: [TranslatePipe, UserAvatarComponent, UserDepartmentComponent, UserNameComponent],
  template: `
    <kavo-user-avatar [user]="user()" [showReaction]="showReaction()" />
    <span class="texts">
      <span class="name">
        @if (isActor()) {
          <span class="cut">{{ 'SYSTEM.you' | translate }}</span>
        } @else {
          <kavo-user-name class="cut" [user]="user()" />
        }
        @if (mark(); as mark) {
          <span>&nbsp;- {{ mark }}</span>
        }
      </span>
      <kavo-user-department class="department cut" [user]="user()" />
    </span>
  `,
  styles: `
    :host {
      flex: 1;
      display: flex;
      align-items: center;
      gap: 16px;
      min-width: 0;
    }

    .texts {
      flex: 1;
      min-width: 0;
    }

    .name {
      display: flex;
      flex-wrap: wrap;
      font: var(--font-heading);
      white-space: nowrap;

      /* The mark goes to a line of its own only where hardly anything of the name would be left. */
      > .cut {
        flex: 1 1 4em;
        max-width: max-content;
      }
    }

    .department {
      display: block;
      min-height: 20px;
      color: var(--text-medium);
      font: var(--font-small);
    }

    :host(.disabled) :is(.name, .department) {
      color: var(--text-disabled);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserSummaryComponent {
  readonly user = input.required<User | null | undefined>();
  /** Stands behind the name, as "Admin" does. */
  readonly mark = input<string>();
  readonly showReaction = input(false);
  /** The signed-in user reads "You". */
  readonly isActor = input(false);
}
