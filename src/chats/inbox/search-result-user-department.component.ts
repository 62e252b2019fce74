import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { SearchResultService } from '@kavo/core/search-results/search-result.service';
import { getProfileField, type User } from '@kavo/model/users/user';
import { SearchHitsComponent } from '@kavo/ui/inputs/search/search-hits.component';
import { UserDepartmentComponent } from '@kavo/ui/people/user-department.component';

/** Where somebody works, in which what was searched for stands out. */
@Component({
  selector: 'kavo-search-result-user-department, [kavo-search-result-user-department]',
  imports: [SearchHitsComponent, UserDepartmentComponent],
  template: `
    @if (formattedUserDepartment(); as segments) {
      <kavo-search-hits [segments]="segments" />
    } @else {
      <kavo-user-department [user]="user()" />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchResultUserDepartmentComponent {
  readonly user = input.required<User | null | undefined>();
  readonly searchTerm = input('');

  private readonly results = inject(SearchResultService);
  protected readonly formattedUserDepartment = computed(() => {
    const [department, term] = [getProfileField('department')(this.user()), this.searchTerm()];
    return term && department ? this.results.convertTextWithSearchTerm(department, term) : undefined;
  });
}
