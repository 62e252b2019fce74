/*
 * Lists the people who reacted to something, page by page, with chips to narrow by reaction and a
 * search by name. The dialog data brings the counts for the chips, the parameters that name the
 * thing and the facade that fetches the users. A PaginationStore of this component's own holds
 * results, cursor and search term; the component connects it at the start and again whenever the
 * chip changes. The signed-in user is taken out of the fetched pages and shown as a separate row
 * at the top, built from the store and the counts.
 */
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filterUsersBySearchTerm } from '@kavo/core/paged-search/filter-users-by-search-term';
import { PaginationStore } from '@kavo/core/paged-search/pagination-store';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { isReactionType, type ReactionType } from '@kavo/model/reactions';
import { type NormalUser } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { ToolbarSecondRowDirective, TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { OnSwipeDirective } from '@kavo/ui/gestures/on-swipe.directive';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { ChipFilterComponent } from '@kavo/ui/inputs/filters/chip-filter.component';
import { SearchInputComponent } from '@kavo/ui/inputs/search/search-input.component';
import { ActorItemComponent } from '@kavo/ui/people/actor-item.component';
import { UserListStartDirective } from '@kavo/ui/people/user-list-start.directive';
import { UserListComponent } from '@kavo/ui/people/user-list.component';
import { map } from 'rxjs';
import { ProfileService } from '../profiles/profile.service';
import { AddActorReactionPipe } from './add-actor-reaction.pipe';
import { ALL_REACTIONS, buildReactionFilters } from './reaction-filters';
import { type ReactionUsersDialogData } from './reaction-users-dialog-data';

/**
 * How many users one request asks for. The signed-in user counts towards it although they are
 * removed afterwards, so a page can add fewer rows than this.
 */
const PAGE_SIZE = 3;

/** Who reacted to something, and how. */
@Component({
  selector: 'kavo-user-list-reactions',
  imports: [
    ActorItemComponent,
    AddActorReactionPipe,
    ChipFilterComponent,
    ContentComponent,
    IconComponent,
    OnSwipeDirective,
    PageComponent,
    SearchInputComponent,
    ToolbarSecondRowDirective,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
    UserListComponent,
    UserListStartDirective,
  ],
  providers: [PaginationStore],
  template: `
    <kavo-page kavoOnSwipe (swipeRightTriggered)="close()">
      <kavo-top-bar>
        @if (!isSearching()) {
          <kavo-top-bar-back-button-widget (click)="close()" />
        }
        <!-- It names the dialog also while something else stands in its place. -->
        <kavo-top-bar-title-widget [class.sr]="isSearching()">{{
          'REACTIONS.list.topBarTitle' | translate
        }}</kavo-top-bar-title-widget>
        @if (isSearching()) {
          <kavo-search-input
            kavoTopBarTitle
            hasCancelButton
            [searchFocused]="true"
            (searchTermChange)="pages.updateSearchTerm($event)"
            (cancelPressed)="hideSearch()"
          />
        }
        @if (!isSearching()) {
          <button
            #searchButton
            kavoTopBarRight
            type="button"
            class="icon-btn accent"
            [attr.aria-label]="'SEARCH.placeholder' | translate"
            (click)="showSearchInbox()"
          >
            <kavo-icon name="search" />
          </button>
        }
        @if (!isSearching()) {
          <kavo-chip-filter
            kavoToolbarSecondRow
            [filter]="filters()"
            (filterActivated)="setFilter($event)"
            (touchstart)="$event.stopPropagation()"
            (touchend)="$event.stopPropagation()"
          />
        }
      </kavo-top-bar>
      <kavo-content>
        <kavo-user-list
          [users]="results()"
          [hasMore]="hasMore()"
          [loading]="loading()"
          [hasFailed]="hasFailed()"
          [searchTerm]="searchTerm()"
          [showReaction]="true"
          (loadMore)="pages.loadMore()"
          (retry)="pages.retry()"
          (userSelected)="openProfile($event)"
        >
          @if (actor() | addActorReaction: shownOwnReaction(); as you) {
            <kavo-actor-item kavoUserListStart [user]="you" [showReaction]="true" />
          }
        </kavo-user-list>
      </kavo-content>
    </kavo-page>
  `,
  styles: `
    kavo-chip-filter {
      flex: 1;
      align-self: start;
      margin-inline: calc(-1 * var(--inset));
      padding-inline: var(--inset);
      overflow: auto hidden;
      scrollbar-width: none;

      --chips-wrap: nowrap;
    }

    /* The bar cuts off what reaches out, such as the ring of the focus. */
    kavo-search-input {
      padding: 2px 2px 2px 12px;
    }

    kavo-user-list {
      padding-top: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserListReactionsComponent {
  private readonly dialog = inject(DialogReference);
  /**
   * The kind of thing reacted to is unknown here: its parameters are passed to the facade as they
   * came, and nothing in this class looks into them.
   */
  private readonly data = inject(DIALOG_DATA) as ReactionUsersDialogData;
  private readonly profiles = inject(ProfileService);
  private readonly injector = inject(Injector);

  /**
   * The type argument is given by hand, as the class used as a token carries none. The store is
   * provided by the component itself, so two open dialogs do not share pages or a search term.
   */
  protected readonly pages = inject<PaginationStore<NormalUser>>(PaginationStore);
  /**
   * This signal and the ones after it subscribe once to the store and are kept across every later
   * connect. The initial value spares the list an undefined before the first emission.
   */
  protected readonly results = toSignal(this.pages.results$, { initialValue: [] });
  protected readonly loading = toSignal(this.pages.loading$, { initialValue: false });
  protected readonly hasFailed = toSignal(this.pages.hasFailed$, { initialValue: false });
  /**
   * Has no initial value, so it is undefined, not false, until the store has said whether there is
   * more.
   */
  protected readonly hasMore = toSignal(this.pages.hasMore$);
  protected readonly searchTerm = toSignal(this.pages.searchTerm$, { initialValue: '' });

  /**
   * Undefined until the store knows the signed-in user; the pipe in the template then yields
   * nothing and the row at the top stays away.
   */
  protected readonly actor = toSignal(inject(UsersFacade).getUserById(currentActor.id ?? ''));
  /**
   * Taken from the counts when the dialog opens, so it does not follow a reaction changed
   * meanwhile. It is undefined if no entry is marked as the user's own.
   */
  private readonly ownReaction = this.data.reaction.find(({ byActor }) => byActor)?.reactionType;
  /**
   * The chosen kind of reaction, where undefined stands for all of them.
   */
  private readonly reactionType = signal<ReactionType | undefined>(undefined);
  /**
   * Swaps the top bar between title with chips and the search field. It also hides the user's own
   * row, which is not part of the paged results and so would stay whatever was typed.
   */
  protected readonly isSearching = signal(false);
  /** Stands above the list, which leaves the signed-in user out. */
  protected readonly shownOwnReaction = computed(() =>
    !this.isSearching() && [undefined, this.ownReaction].includes(this.reactionType())
      ? this.ownReaction
      : undefined,
  );

  /**
   * Has to be built in a field initializer, because the builder injects a service and would throw
   * if called later from a handler. The counts on the chips therefore stay as they were on
   * opening.
   */
  private readonly allFilters = buildReactionFilters(this.data.reaction);
  /**
   * Replaces the preselection of the builder by the current choice. With reactionType undefined
   * the comparison is made with ALL_REACTIONS, so the first chip is marked; with a kind chosen,
   * the chip of that kind.
   */
  protected readonly filters = computed(() =>
    this.allFilters.map((filter) => ({
      ...filter,
      isSelected: filter.filter === (this.reactionType() ?? ALL_REACTIONS),
    })),
  );
  /**
   * Undefined during a search, when the template leaves the button out.
   */
  private readonly searchButton = viewChild<ElementRef<HTMLElement>>('searchButton');

  constructor() {
    // Loads the first page. By now all fields are set, which connect relies on.
    this.connect();
  }

  protected setFilter(filter: string): void {
    // The chip hands over a plain string. Anything that is not a reaction type, such as the value
    // of the first chip, clears the restriction.
    this.reactionType.set(isReactionType(filter) ? filter : undefined);
    // Must follow the change of the signal: connect reads it once and does not react to it later,
    // so in the reverse order the list would show the previous choice.
    this.connect();
  }

  protected showSearchInbox(): void {
    this.isSearching.set(true);
  }

  protected hideSearch(): void {
    this.isSearching.set(false);
    // The search button exists again only after the template has been rendered without the search
    // field, so focusing it at once would find nothing. The injector is passed because this runs
    // from an event, outside an injection context. Giving the focus back keeps keyboard users
    // where they started the search.
    afterNextRender(() => this.searchButton()?.nativeElement.focus(), { injector: this.injector });
  }

  protected openProfile(user: NormalUser): void {
    // Passes the whole user, not just the id, so that the profile has something to show before the
    // server answers.
    this.profiles.open(user);
  }

  /**
   * Reached from the back button and from a swipe to the right. The chips stop their touch events
   * from bubbling, so that scrolling them sideways does not close the dialog.
   */
  protected close(): void {
    this.dialog.close();
  }

  private connect(): void {
    // A snapshot for this connection: later pages and searches ask for the same kind of reaction
    // until connect is called anew. The reaction type is spread last and so wins over one in the
    // dialog's parameters.
    const requestParams = { ...this.data.requestParams, reactionType: this.reactionType() };
    this.pages.connect({
      // Asks the facade for one page and translates the answer into the form of the store. If the
      // three users of a page include the signed-in one, two are left. Cursor and hasMore are
      // taken from the answer and not from the shortened list, so even a page that ends up empty
      // does not stop the paging.
      onSearch: ({ searchTerm, cursor }) =>
        this.data.facade.requestUserReactions$(requestParams, PAGE_SIZE, cursor, searchTerm).pipe(
          map(({ users, cursor: { after, has_more: hasMore } }) => ({
            results: users.filter(({ id }) => id !== currentActor.id),
            cursor: after,
            hasMore,
            searchTerm,
          })),
        ),
      selectId: ({ id }) => id,
      onLocalFilter: filterUsersBySearchTerm,
    });
  }
}
