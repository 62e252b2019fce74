/*
 * Lets the user look up people in the company and open their profiles. The pagination store is the
 * centre: the search field sends it the term, it calls back into this component for matches, and
 * its streams return as signals that feed the field and the list. Retrying and loading more go
 * from the list straight to the store. The store has to be connected before a search can use the
 * callbacks, which is why the constructor does it.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filterUsersBySearchTerm } from '@kavo/core/paged-search/filter-users-by-search-term';
import { PaginationStore } from '@kavo/core/paged-search/pagination-store';
import { type User } from '@kavo/model/users/user';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { ToolbarSecondRowDirective, TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { OnSwipeDirective } from '@kavo/ui/gestures/on-swipe.directive';
import { SearchInputComponent } from '@kavo/ui/inputs/search/search-input.component';
import { UserListComponent } from '@kavo/ui/people/user-list.component';
import { ProfileService } from '@kavo/users/profiles/profile.service';
import { map } from 'rxjs';

/** Everybody in the company, to be looked up. */
@Component({
  selector: 'kavo-employee-dictionary',
  imports: [
    ContentComponent,
    OnSwipeDirective,
    PageComponent,
    SearchInputComponent,
    ToolbarSecondRowDirective,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
    UserListComponent,
  ],
  providers: [PaginationStore],
  template: `
    <kavo-page kavoOnSwipe (swipeRightTriggered)="back()">
      <kavo-top-bar>
        @if (!isMenuSidenavEnabled()) {
          <kavo-top-bar-back-button-widget (click)="back()" />
        }
        <kavo-top-bar-title-widget>{{ 'EMPLOYEE.title' | translate }}</kavo-top-bar-title-widget>
        <kavo-search-input
          kavoToolbarSecondRow
          [searchFocused]="true"
          [searchTerm]="searchTerm()"
          (searchTermChange)="onSearch($event)"
        />
      </kavo-top-bar>
      <kavo-content>
        <kavo-user-list
          [users]="users()"
          [hasMore]="hasMore()"
          [loading]="isLoading()"
          [hasFailed]="hasFailed()"
          [searchTerm]="searchTerm()"
          (retry)="pages.retry()"
          (loadMore)="pages.loadMore()"
          (userSelected)="onUserSelection($event)"
        />
      </kavo-content>
    </kavo-page>
  `,
  styles: `
    kavo-search-input {
      flex: 1;
    }

    @media (min-width: 768px) {
      kavo-page {
        --inset: max(16px, (100% - var(--feed-width)) / 2);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmployeeDictionaryComponent {
  private readonly people = inject(UsersFacade);
  private readonly profiles = inject(ProfileService);
  private readonly router = inject(Router);
  /**
   * Provided by this component, so each instance has a store of its own, and term and results do
   * not outlast the page. The type argument is needed because the class used as token does not say
   * what the results are.
   */
  protected readonly pages = inject<PaginationStore<User>>(PaginationStore);

  protected readonly isMenuSidenavEnabled = toSignal(inject(LayoutFacade).getMenuSidenavEnabledState(), {
    requireSync: true,
  });
  /**
   * The initial values let the page be drawn as an empty list before the store emits.
   */
  protected readonly users = toSignal(this.pages.results$, { initialValue: [] });
  protected readonly searchTerm = toSignal(this.pages.searchTerm$, { initialValue: '' });
  protected readonly isLoading = toSignal(this.pages.loading$, { initialValue: false });
  protected readonly hasFailed = toSignal(this.pages.hasFailed$, { initialValue: false });
  /**
   * Has no initial value and is undefined until the store first emits, which keeps "not known yet"
   * apart from false.
   */
  protected readonly hasMore = toSignal(this.pages.hasMore$);

  constructor() {
    // Runs after the field initializers, so the signals above have already subscribed to the store
    // by now.
    this.pages.connect({
      // Tells the store which field identifies a person.
      selectId: ({ id }) => id,
      onLocalFilter: filterUsersBySearchTerm,
      // Fetches one page and translates the answer into the shape the store works with. The cursor
      // that comes in marks where this page starts, while `next.after` marks where the following
      // one does: if a page answers with after `c2`, then `c2` is what the store receives as
      // cursor. The answer's cursor is renamed so that it does not hide the incoming one. The term
      // is returned with the results, which ties a page to the search it belongs to.
      onSearch: ({ searchTerm, cursor }) =>
        this.people.getShortProfilesFromApi$({ searchTerm, cursor }).pipe(
          map(({ users, cursor: next }) => ({
            results: users,
            cursor: next.after,
            hasMore: next.has_more,
            searchTerm,
          })),
        ),
    });
  }

  /**
   * The term is not kept here; it comes back through the `searchTerm` signal.
   */
  protected onSearch(term: string): void {
    this.pages.updateSearchTerm(term);
  }

  protected onUserSelection(user: User): void {
    this.profiles.open(user);
  }

  /**
   * Serves the swipe and the back button alike. It goes to a fixed address and not back in the
   * history, so it also works when this page was the first one opened.
   */
  protected back(): void {
    void this.router.navigateByUrl('/home');
  }
}
