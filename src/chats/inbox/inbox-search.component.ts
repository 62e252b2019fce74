import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { filterUsersBySearchTerm } from '@kavo/core/paged-search/filter-users-by-search-term';
import { PaginationStore } from '@kavo/core/paged-search/pagination-store';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type NormalUser } from '@kavo/model/users/user';
import { createListFilter, inText } from '@kavo/platform/text/word-filter';
import { type SearchMessageResult } from '@kavo/store/search/search-results';
import { SEARCH_TERM_MIN_LENGTH } from '@kavo/store/search/search-term';
import { SearchMessagesFacade } from '@kavo/store/search/search.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { type SearchFilter } from '@kavo/ui/inputs/filters/search-filter';
import { SearchFiltersService } from '@kavo/ui/inputs/filters/search-filters.service';
import { SearchWithFilterComponent } from '@kavo/ui/inputs/search/search-with-filter.component';
import { debounceTime, filter, map, Subject, take, tap } from 'rxjs';
import {
  ChatSearchContainerComponent,
  RESULT_KINDS,
  type ResultKind,
} from './chat-search-container.component';
import { type InboxItem } from './inbox-item';

type SearchKind = 'all' | ResultKind;

const TYPING_PAUSE = 500;

const filterChatsByName = createListFilter<InboxItem>([inText(({ info }) => info.name)]);
/** The server has put the words of the former search in bold. */
const filterMessages = createListFilter<SearchMessageResult>([
  inText(({ body, fileNames }) => [body, ...fileNames].join(' ').replace(/<\/?b>/g, '')),
]);

interface FoundMessages {
  found: SearchMessageResult[];
  /** For which they were found. */
  term: string;
}

/** Finds chats by their names, people, and messages by their words. The last search is there when it opens again. */
@Component({
  selector: 'kavo-inbox-search',
  imports: [ChatSearchContainerComponent, SearchWithFilterComponent],
  providers: [PaginationStore],
  template: `
    <kavo-search-with-filter
      [searchTerm]="text()"
      [searchFilter]="chatSearchFilters()"
      (searchTermChanged)="onSearch($event)"
      (closeSearchClicked)="closed.emit()"
      (filterSelected)="setFilter($event)"
    />
    <kavo-chat-search-container
      [chats]="foundChats()"
      [users]="users()"
      [messages]="messages()"
      [searchTerm]="searchTerm()"
      [searchFilter]="searchFilterSelected()"
      [hasMore]="hasMore()"
      [loading]="isWaiting()"
      [hasFailed]="hasFailed()"
      (scrolled)="onListScrolled($event)"
      (loadMore)="onLoadMore()"
      (filterSelected)="setFilter($event)"
      (chatSelected)="onSelectChat()"
      (retry)="onRetry()"
    />
  `,
  styles: `
    :host {
      flex: 1;
      display: flex;
      flex-direction: column;
      min-height: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InboxSearchComponent {
  /** All of them, hidden ones too. */
  readonly chats = input.required<InboxItem[]>();
  readonly closed = output();

  private readonly messageSearch = inject(SearchMessagesFacade);
  private readonly directory = inject(UsersFacade);
  private readonly people = inject<PaginationStore<NormalUser>>(PaginationStore);
  private readonly filters = inject(SearchFiltersService).CHAT_FILTERS;
  private readonly field = viewChild.required(SearchWithFilterComponent);
  private readonly container = viewChild.required(ChatSearchContainerComponent);

  /** As it was typed: a blank at its end may be followed by another word. */
  protected readonly text = signal('');
  protected readonly searchTerm = computed(() => this.text().trim());
  protected readonly searchFilterSelected = signal<SearchKind>('all');
  private readonly isTyping = signal(false);
  private readonly typed = new Subject<string>();
  private isScrolled = false;
  private hasTyped = false;

  private readonly foundPeople = toSignal(this.people.results$, { requireSync: true });
  private readonly isLoadingPeople = toSignal(this.people.loading$, { requireSync: true });
  private readonly hasMorePeople = toSignal(this.people.hasMore$);
  private readonly failedPeople = signal<'first page' | 'later page' | undefined>(undefined);
  private readonly foundMessages = toSignal(this.messageSearch.searchResultsMessage$, { requireSync: true });
  private readonly isLoadingMessages = toSignal(this.messageSearch.isLoading$, { requireSync: true });
  private readonly hasMoreMessages = toSignal(this.messageSearch.hasMoreMessageResults$);
  private readonly haveMessagesFailed = toSignal(this.messageSearch.hasFailed$);
  private readonly searchedTerm = toSignal(this.messageSearch.searchTerm$, { requireSync: true });

  protected readonly foundChats = computed(() => filterChatsByName(this.chats(), this.searchTerm()));
  /** Whoever is among the chats already is not found twice. */
  protected readonly users = computed(() => {
    const partnerIds = new Set(
      this.foundChats().map(({ info }) => (info.kind === 'private' ? info.userId : null)),
    );
    return this.foundPeople().filter(({ id }) => id !== currentActor.id && !partnerIds.has(id));
  });
  private readonly lastMessages = linkedSignal<FoundMessages & { isLoading: boolean }, FoundMessages>({
    source: () => ({
      found: this.foundMessages(),
      term: this.searchedTerm(),
      isLoading: this.isLoadingMessages(),
    }),
    computation: (next, former) =>
      next.found.length === 0 && next.isLoading ? (former?.value ?? next) : next,
  });
  /** Those for the former term stay until the next ones are there, as far as this one is found in them, too. */
  protected readonly messages = computed(() => {
    const { found, term } = this.lastMessages();
    return term === this.searchTerm() ? found : filterMessages(found, this.searchTerm());
  });

  private readonly isSearching = computed(
    () => this.isTyping() || this.isLoadingPeople() || this.isLoadingMessages(),
  );
  protected readonly isWaiting = computed(() => {
    const isLoading = { users: this.isLoadingPeople(), messages: this.isLoadingMessages() };
    const kind = this.searchFilterSelected();
    return kind === 'all' ? this.isSearching() : kind !== 'chats' && (this.isTyping() || isLoading[kind]);
  });
  protected readonly hasMore = computed(
    () => !!(this.searchFilterSelected() === 'users' ? this.hasMorePeople() : this.hasMoreMessages()),
  );
  protected readonly hasFailed = computed(() => {
    const failed = {
      users: this.failedPeople() && !this.isLoadingPeople(),
      messages: this.haveMessagesFailed(),
    };
    const kind = this.searchFilterSelected();
    return kind === 'all' ? !!(failed.users || failed.messages) : kind !== 'chats' && !!failed[kind];
  });

  /** The chip of a kind goes once it is known that there is nothing of it, and never while it is chosen. */
  private readonly offered = linkedSignal<{ found: ResultKind[]; isSearching: boolean }, ResultKind[]>({
    source: () => ({ found: this.kindsFound(), isSearching: this.isSearching() }),
    computation: ({ found, isSearching }, former) =>
      RESULT_KINDS.filter(
        (kind) => found.includes(kind) || (isSearching && (former?.value.includes(kind) ?? true)),
      ),
  });
  protected readonly chatSearchFilters = computed((): SearchFilter[] =>
    this.filters
      .map((chip) => ({ ...chip, isSelected: chip.filter === this.searchFilterSelected() }))
      .filter(
        ({ filter, isSelected }) =>
          isSelected || filter === 'all' || this.offered().includes(filter as ResultKind),
      ),
  );

  constructor() {
    this.typed
      .pipe(
        tap(() => this.isTyping.set(true)),
        debounceTime(TYPING_PAUSE),
        takeUntilDestroyed(),
      )
      .subscribe((term) => {
        this.isTyping.set(false);
        this.searchMessages(term);
      });

    this.messageSearch.searchAgain();
    // Right after a restart the last search is still being read; by then somebody may have typed.
    const restoredTerm = toSignal(
      this.messageSearch.isInitialized$.pipe(
        filter(Boolean),
        take(1),
        filter(() => !this.searchTerm()),
        map(() => this.searchedTerm()),
        tap((term) => this.setSearchTerm(term)),
      ),
    );
    afterRenderEffect(() => {
      restoredTerm();
      // The next letter would take the place of what is selected.
      untracked(() => !this.hasTyped && this.field().searchInput().select());
    });

    this.people.connect({
      onSearch: ({ searchTerm, cursor }) =>
        this.directory.getShortProfilesFromApi$({ searchTerm, cursor, restriction: 'CHAT' }).pipe(
          map(({ users, cursor: { after, has_more: hasMore } }) => ({
            results: users,
            cursor: after,
            hasMore,
            searchTerm,
          })),
          tap({
            next: () => this.failedPeople.set(undefined),
            error: () => this.failedPeople.set(cursor ? 'later page' : 'first page'),
          }),
        ),
      selectId: ({ id }) => id,
      onLocalFilter: filterUsersBySearchTerm,
    });
  }

  cancel(): void {
    this.field().searchInput().cancelSearch();
  }

  protected onSearch(text: string): void {
    this.hasTyped = true;
    this.setSearchTerm(text);
    if (this.searchTerm().length < SEARCH_TERM_MIN_LENGTH) {
      this.messageSearch.resetSearch('');
    }
    this.typed.next(this.searchTerm());
    this.container().scrollToTop();
  }

  /** Who comes back finds this search, even if it was answered faster than the server could. */
  protected onSelectChat(): void {
    this.searchMessages(this.searchTerm());
    this.closed.emit();
  }

  protected setFilter(filter: string): void {
    this.searchFilterSelected.set(filter as SearchKind);
    this.container().scrollToTop();
  }

  /** Whoever scrolls wants to read: the keyboard of a phone makes room. */
  protected onListScrolled(isScrolled: boolean): void {
    if (isScrolled && !this.isScrolled) {
      this.field().searchInput().hideKeyboard();
    }
    this.isScrolled = isScrolled;
  }

  protected onLoadMore(): void {
    if (this.searchFilterSelected() === 'users') {
      this.people.loadMore();
    } else {
      this.messageSearch.loadMore();
    }
  }

  protected onRetry(): void {
    if (this.failedPeople() === 'first page') {
      this.people.loadFirstPage();
    } else if (this.failedPeople()) {
      this.people.loadMore();
    }
    if (this.haveMessagesFailed()) {
      this.messageSearch.loadMore();
    }
  }

  private searchMessages(term: string): void {
    if (term.length >= SEARCH_TERM_MIN_LENGTH && term !== this.searchedTerm()) {
      this.messageSearch.fetchSearchResults(term);
    }
  }

  private setSearchTerm(text: string): void {
    this.text.set(text);
    this.failedPeople.set(undefined);
    this.people.updateSearchTerm(this.searchTerm());
  }

  private kindsFound(): ResultKind[] {
    if (this.searchTerm().length < SEARCH_TERM_MIN_LENGTH) {
      return [...RESULT_KINDS];
    }
    const results = { chats: this.foundChats(), users: this.users(), messages: this.messages() };
    return RESULT_KINDS.filter((kind) => results[kind].length > 0);
  }
}
