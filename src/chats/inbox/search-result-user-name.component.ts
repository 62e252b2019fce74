import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { SearchResultService } from '@kavo/core/search-results/search-result.service';
import { isNormalUser, type User } from '@kavo/model/users/user';
import { SearchHitsComponent } from '@kavo/ui/inputs/search/search-hits.component';
import { UserNameComponent } from '@kavo/ui/people/user-name.component';

/** Somebody's name, in which what was searched for stands out. */
@Component({
  selector: 'kavo-search-result-user-name, [kavo-search-result-user-name]',
  imports: [SearchHitsComponent, UserNameComponent],
  template: `
    @if (formattedUserName(); as segments) {
      <kavo-search-hits [segments]="segments" />
    } @else {
      <kavo-user-name [user]="user()" />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchResultUserNameComponent {
  readonly user = input.required<User | null | undefined>();
  readonly searchTerm = input('');

  private readonly results = inject(SearchResultService);
  protected readonly formattedUserName = computed(() => {
    const [user, term] = [this.user(), this.searchTerm()];
    return term && isNormalUser(user)
      ? this.results.convertTextWithSearchTerm(user.displayName ?? '', term)
      : undefined;
  });
}
