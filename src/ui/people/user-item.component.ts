import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type User } from '@kavo/model/users/user';
import { UserSummaryComponent } from './user-summary.component';

/** A row for one person. What the host puts inside, say a button, stands at its end. */
@Component({
  selector: 'kavo-user-item',
  imports: [UserSummaryComponent],
  template: `
    <kavo-user-summary
      [user]="user()"
      [mark]="isAdmin() ? adminTitle() : undefined"
      [showReaction]="showReaction()"
    />
    <span class="add-on"><ng-content /></span>
  `,
  styles: `
    .add-on:empty {
      display: none;
    }
  `,
  host: { class: 'row user-item' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserItemComponent {
  readonly user = input.required<User | null | undefined>();
  readonly isAdmin = input(false);
  readonly adminTitle = input('Admin');
  readonly showReaction = input(false);
}
