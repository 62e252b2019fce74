import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { isNormalUser, type User } from '@kavo/model/users/user';
import { TextSkeletonComponent } from '../feedback/text-skeleton.component';
import { DeletedUserNameComponent } from './deleted-user-name.component';

@Component({
  selector: 'kavo-user-name, [kavo-user-name]',
  imports: [DeletedUserNameComponent, TextSkeletonComponent],
  template: `
    @let someone = user();
    @if (isNormalUser(someone)) {
      <bdi>{{ someone.displayName }}</bdi>
    } @else if (someone) {
      <kavo-deleted-user-name />
    } @else {
      <kavo-text-skeleton />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserNameComponent {
  readonly user = input.required<User | null | undefined>();
  protected readonly isNormalUser = isNormalUser;
}
