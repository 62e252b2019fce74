import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type User } from '@kavo/model/users/user';
import { UserSummaryComponent } from './user-summary.component';

/** The signed-in user's own row. */
@Component({
  selector: 'kavo-actor-item',
  imports: [UserSummaryComponent],
  template: `
    <kavo-user-summary
      [isActor]="true"
      [user]="user()"
      [mark]="isAdmin() ? adminTitle() : undefined"
      [showReaction]="showReaction()"
    />
  `,
  host: { class: 'row user-item' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActorItemComponent {
  readonly user = input.required<User | null | undefined>();
  readonly isAdmin = input(false);
  readonly adminTitle = input('Admin');
  readonly showReaction = input(false);
}
