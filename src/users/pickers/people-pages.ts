import { Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { filterUsersBySearchTerm } from '@kavo/core/paged-search/filter-users-by-search-term';
import { PaginationStore } from '@kavo/core/paged-search/pagination-store';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type NormalUser, type User } from '@kavo/model/users/user';
import { map, type Observable } from 'rxjs';

interface PeopleQuery {
  count: number;
  searchTerm: string;
  cursor?: string | null;
}

const PAGE_SIZE = 50;

/** The people that a dialog or a page lists. Provided by it. */
@Injectable()
export class PeoplePages<Person extends User = NormalUser> extends PaginationStore<Person> {
  readonly results = toSignal(this.results$, { initialValue: [] });
  readonly term = toSignal(this.searchTerm$, { initialValue: '' });
  readonly loading = toSignal(this.loading$, { initialValue: false });
  readonly hasFailed = toSignal(this.hasFailed$, { initialValue: false });
  readonly hasMore = toSignal(this.hasMore$);

  /** Without the signed-in user, unless `isActorListed`. */
  list(
    getPage: (query: PeopleQuery) => Observable<{ users: Person[]; cursor: CursorDTO }>,
    { isActorListed = false } = {},
  ): void {
    this.connect({
      selectId: ({ id }) => id,
      onLocalFilter: filterUsersBySearchTerm,
      onSearch: ({ searchTerm, cursor }) =>
        getPage({ count: PAGE_SIZE, searchTerm, cursor }).pipe(
          map(({ users, cursor: next }) => ({
            results: users.filter(({ id }) => isActorListed || id !== currentActor.id),
            cursor: next.after,
            hasMore: next.has_more,
            searchTerm,
          })),
        ),
    });
  }
}
