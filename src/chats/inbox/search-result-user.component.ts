import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type User } from '@kavo/model/users/user';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { SearchResultUserDepartmentComponent } from './search-result-user-department.component';
import { SearchResultUserNameComponent } from './search-result-user-name.component';

/** Somebody who was found, and with whom no chat has begun yet. */
@Component({
  selector: 'kavo-search-result-user',
  imports: [SearchResultUserDepartmentComponent, SearchResultUserNameComponent, UserAvatarComponent],
  template: `
    <button type="button" class="row">
      <kavo-user-avatar [user]="user()" />
      <span class="texts">
        <span class="first">
          <kavo-search-result-user-name class="cut" [user]="user()" [searchTerm]="searchTerm()" />
        </span>
        <span class="second">
          <kavo-search-result-user-department class="cut" [user]="user()" [searchTerm]="searchTerm()" />
        </span>
      </span>
    </button>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchResultUserComponent {
  readonly user = input.required<User>();
  readonly searchTerm = input('');
}
