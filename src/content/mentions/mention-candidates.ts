import { computed, inject, Injectable, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filterUsersBySearchTerm } from '@kavo/core/paged-search/filter-users-by-search-term';
import { PaginationStore } from '@kavo/core/paged-search/pagination-store';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { isNormalUser, type User } from '@kavo/model/users/user';
import { plainLetters } from '@kavo/platform/text/plain-letters';
import { map } from 'rxjs';
import { MentionsFacade } from './mentions.facade';

const PAGE_SIZE = 10;

/** Searches the people who can be mentioned. Each list provides its own, with a `PaginationStore`. */
@Injectable()
export class MentionCandidates {
  private readonly store = inject<PaginationStore<User>>(PaginationStore);
  private readonly facade = inject(MentionsFacade);
  private readonly actorId = inject(KeycloakFacade).getId();

  private readonly term = signal('');
  /** Whose results there are. Until the next ones have come, the store has those of them that still fit. */
  private readonly answeredTerm = signal<string | undefined>(undefined);
  private readonly results = toSignal(this.store.results$, { requireSync: true });

  readonly isLoading = toSignal(this.store.loading$, { requireSync: true });
  readonly hasMore = toSignal(this.store.hasMore$, { requireSync: true });
  /** "See you @ gate 4" names nobody. */
  private readonly isNameBegun = computed(() => /^\S/.test(this.term()));
  /** Who is named may still be found: not all who fit are among those of a shorter term. */
  readonly isAwaited = computed(() => {
    const answered = this.answeredTerm();
    const isPartOf = answered !== undefined && this.term().startsWith(answered);
    return this.isNameBegun() && this.term() !== answered && (this.hasMore() || !isPartOf);
  });
  /** Others have the term in the middle of a name or in their department. */
  private readonly named = computed(() =>
    this.isNameBegun() ? this.results().filter(isNamedBy(this.term())) : [],
  );
  /** Those who are named come first. */
  readonly users = computed(() => Array.from(new Set([...this.named(), ...this.results()])));
  readonly firstNamed = computed(() => this.named()[0]);

  /** Starts anew among the members of a chat or group. */
  connect(parentId: string | undefined): void {
    this.answeredTerm.set(undefined);
    this.store.connect({
      onSearch: ({ searchTerm, cursor }) =>
        this.facade
          .getUsersForMentions({
            id: parentId,
            count: PAGE_SIZE,
            after: cursor,
            searchTerm,
            adminsFirst: true,
          })
          .pipe(
            map(({ users, cursor: { after, has_more: hasMore } }) => {
              this.answeredTerm.set(searchTerm);
              const results = users.filter(({ id }) => id !== this.actorId);
              return { results, cursor: after, hasMore, searchTerm };
            }),
          ),
      selectId: ({ id }) => id,
      onLocalFilter: filterUsersBySearchTerm,
    });
  }

  search(term: string): void {
    this.term.set(term);
    this.store.updateSearchTerm(term);
  }

  loadMore(): void {
    this.store.loadMore();
  }
}

/** Each word begins one of the name: "den", "öz" and "öztürk d" name Deniz Öztürk, "lena" names Anna-Lena. */
function isNamedBy(term: string): (user: User) => boolean {
  const words = plainLetters(term).split(/\s+/).filter(Boolean);
  return (user) => {
    const name = isNormalUser(user) ? plainLetters(user.displayName ?? '') : '';
    const names = ` ${name} ${name.replaceAll('-', ' ')}`;
    return words.length > 0 && words.every((word) => names.includes(` ${word}`));
  };
}
