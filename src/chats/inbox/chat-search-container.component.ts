/*
 * Shows what a search found, either as sections with the first results of each kind or as one
 * virtual list of a single kind that asks for more as it is scrolled. The search itself is run
 * outside: term, filter, results and loading state come in as inputs, and wishes for more, another
 * filter or a retry go out as outputs. Choosing a user creates a private chat through the store,
 * then navigates to it and reports the selection. Chat rows navigate by their own link, so for
 * them only the selection is reported.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { MESSAGES_ROUTE_NAME } from '@kavo/core/navigation/navigation.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type User } from '@kavo/model/users/user';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { refusalText } from '@kavo/store/chats/refusal-text';
import { type SearchMessageResult } from '@kavo/store/search/search-results';
import { SEARCH_TERM_MIN_LENGTH } from '@kavo/store/search/search-term';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { tellResults } from '@kavo/ui/inputs/search/tell-results';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { PlaceholderPictureComponent } from '@kavo/ui/placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { catchError, EMPTY, filter, Subject, switchMap, takeUntil } from 'rxjs';
import { ChatListItemComponent } from './chat-list-item.component';
import { type InboxItem } from './inbox-item';
import { SearchResultMessageComponent } from './search-result-message.component';
import { SearchResultUserComponent } from './search-result-user.component';

/**
 * The sections appear in this order, since found filters this list.
 */
export const RESULT_KINDS = ['chats', 'users', 'messages'] as const;

export type ResultKind = (typeof RESULT_KINDS)[number];

/** More is asked for before one has read so far, in pixels. */
const LEAD = 1200;
/**
 * The button that leads to all results of a kind appears from the fourth on: 3 results are shown
 * without it, 4 as three rows and the button.
 */
const FIRST_RESULTS = 3;

/** What was found: the first ones of each kind, or all of one kind. */
@Component({
  selector: 'kavo-chat-search-container',
  imports: [
    ChatListItemComponent,
    ContentComponent,
    LoadFailedComponent,
    NgTemplateOutlet,
    PlaceholderPictureComponent,
    SearchResultMessageComponent,
    SearchResultUserComponent,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
    VirtualListComponent,
  ],
  template: `
    <kavo-content #content (scroll)="onScroll()">
      @if (searchTerm().length < minSearchTermLength) {
        <kavo-svg-placeholder-container
          placeholderTextWidth280
          [placeholderText]="
            (searchTerm() ? 'SEARCH.searchTermTooShortPlaceholder' : 'SEARCH.emptySearchPlaceholder')
              | translate
          "
        >
          @if (!searchTerm()) {
            <kavo-placeholder-picture picture="search" />
          }
        </kavo-svg-placeholder-container>
      } @else {
        @if (only(); as kind) {
          <kavo-virtual-list
            [items]="results()[kind]"
            [key]="idOf"
            [scroller]="content.element"
            [estimate]="heightOf"
            (endReached)="askForMore()"
          >
            <ng-template let-item>
              <ng-container [ngTemplateOutlet]="row" [ngTemplateOutletContext]="{ $implicit: item, kind }" />
            </ng-template>
          </kavo-virtual-list>
        } @else {
          @for (kind of found(); track kind) {
            <section>
              <h2 class="section-label">{{ titles[kind] | translate }}</h2>
              @for (item of results()[kind].slice(0, firstResults); track item.id) {
                <ng-container
                  [ngTemplateOutlet]="row"
                  [ngTemplateOutletContext]="{ $implicit: item, kind }"
                />
              }
              @if (results()[kind].length > firstResults) {
                <button type="button" class="btn text small" (click)="filterSelected.emit(kind)">
                  {{ 'POST.truncated' | translate }}
                </button>
              }
            </section>
          }
        }
        @if (hasFailed()) {
          <kavo-load-failed (retry)="retry.emit()" />
        } @else if (!found().length && loading()) {
          <kavo-search-result-message />
          <kavo-search-result-message />
          <kavo-search-result-message />
        } @else if (!found().length) {
          <kavo-svg-placeholder-container
            placeholderTextWidth280
            [placeholderText]="'INBOX.search.placeholder' | translate"
          />
        }
      }
    </kavo-content>
    <ng-template #row let-item let-kind="kind">
      @switch (kind) {
        @case ('chats') {
          <kavo-chat-list-item [chat]="item" [searchTerm]="searchTerm()" (click)="onLinkClick($event)" />
        }
        @case ('users') {
          <kavo-search-result-user [user]="item" [searchTerm]="searchTerm()" (click)="userSelected(item)" />
        }
        @case ('messages') {
          <kavo-search-result-message [result]="item" />
        }
      }
    </ng-template>
  `,
  styles: `
    :host {
      flex: 1;
      display: flex;
      flex-direction: column;
      min-height: 0;
    }

    kavo-chat-list-item:last-of-type {
      --line-of-chat: none;
    }

    .btn {
      margin: 4px 4px 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatSearchContainerComponent {
  readonly chats = input<readonly InboxItem[]>([]);
  readonly users = input<readonly User[]>([]);
  readonly messages = input<readonly SearchMessageResult[]>([]);
  readonly searchTerm = input('');
  /**
   * Its value decides the layout: "all" gives the sections, a kind gives the virtual list.
   */
  readonly searchFilter = input<'all' | ResultKind>('all');
  /**
   * True unless the parent says otherwise, so a parent that does not set it is asked for more
   * again and again near the end.
   */
  readonly hasMore = input(true);
  readonly loading = input(false);
  readonly hasFailed = input(false);

  readonly scrolled = output<boolean>();
  readonly chatSelected = output();
  readonly loadMore = output();
  readonly filterSelected = output<ResultKind>();
  readonly retry = output();

  private readonly chatsFacade = inject(ChatsFacade);
  private readonly snackbars = inject(SnackbarService);
  private readonly router = inject(Router);
  private readonly content = viewChild.required(ContentComponent);
  /**
   * All choices of a user pass through this one stream, so that a later choice can replace an
   * earlier one still under way.
   */
  private readonly chosen = new Subject<User>();

  /**
   * A template reaches only members of its component, so the two module constants are repeated as
   * fields.
   */
  protected readonly minSearchTermLength = SEARCH_TERM_MIN_LENGTH;
  protected readonly firstResults = FIRST_RESULTS;
  protected readonly titles = {
    chats: 'SEARCH.FILTER.chats',
    users: 'SEARCH.FILTER.users',
    messages: 'SEARCH.FILTER.messages',
  } as const;

  /**
   * Turns "all" into undefined, so that a single kind can be told by a plain truth test here and
   * in the template.
   */
  protected readonly only = computed(() => {
    const filter = this.searchFilter();
    return filter === 'all' ? undefined : filter;
  });
  /**
   * Lets template and code pick the results by kind. The entry type is reduced to the id that the
   * three kinds share, which is all that keying and counting need.
   */
  protected readonly results = computed((): Record<ResultKind, readonly { id: string }[]> => ({
    chats: this.chats(),
    users: this.users(),
    messages: this.messages(),
  }));
  /** The kinds to show of which there is something. */
  protected readonly found = computed(() =>
    RESULT_KINDS.filter((kind) => (this.only() ?? kind) === kind && this.results()[kind].length > 0),
  );

  /**
   * A field keeps the function the same between change detections, as the virtual list takes it as
   * an input.
   */
  protected readonly idOf = ({ id }: { id: string }) => id;
  protected readonly heightOf = () => 80;

  constructor() {
    tellResults(this.searchTerm, () => {
      // While results are loading, have failed or the term is too short, the number found is not
      // known, and undefined says so; 0 would claim that nothing was found.
      const isUnknown =
        this.loading() || this.hasFailed() || this.searchTerm().length < SEARCH_TERM_MIN_LENGTH;
      // Counts all results that came in for the kinds shown, not just the rows visible: 2 chats
      // and 5 messages give 7 under "all" and 2 under "chats".
      return isUnknown ? undefined : this.found().reduce((sum, kind) => sum + this.results()[kind].length, 0);
    });
    // Any navigation that starts ends the wait for the new chat. The one begun below after success
    // does so too, but by then the id has been used.
    const isLeaving$ = this.router.events.pipe(filter((event) => event instanceof NavigationStart));
    // Whoever has chosen something else meanwhile, or has closed the search, is not taken away from it.
    this.chosen
      .pipe(
        switchMap((user) =>
          this.chatsFacade.createPrivateChat(user).pipe(
            takeUntil(isLeaving$),
            catchError((error: unknown) => {
              // The error is caught inside switchMap. If it reached the outer stream, that would
              // end, and no later choice of a user would have an effect.
              this.snackbars.dispatchError(refusalText(error, 'CHAT.permissionDenied'), {
                withTranslation: true,
              });
              // Completes only this attempt, without an id, so neither the navigation nor the
              // report follows.
              return EMPTY;
            }),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(({ id }) => {
        // The navigation is not awaited; the selection is reported right after it has been
        // requested.
        void this.router.navigate([MESSAGES_ROUTE_NAME, id]);
        this.chatSelected.emit();
      });
  }

  scrollToTop(): void {
    this.content().element.scrollTop = 0;
  }

  protected onScroll(): void {
    // The difference computed from these is what remains below the visible part. With a
    // scrollHeight of 5000, a scrollTop of 3000 and a clientHeight of 900 it is 1100, less than
    // the lead of 1200, so more is asked for.
    const { scrollTop, scrollHeight, clientHeight } = this.content().element;
    this.scrolled.emit(scrollTop > 0);
    if (scrollHeight - scrollTop - clientHeight < LEAD) {
      this.askForMore();
    }
  }

  /**
   * Called from scrolling and from the end of the virtual list, thus often several times in a row.
   * Requests are held back only once the parent has set loading, or has cleared hasMore. In the
   * view of all kinds nothing more is loaded, as that shows just the first results.
   */
  protected askForMore(): void {
    if (this.only() && this.hasMore() && !this.loading()) {
      this.loadMore.emit();
    }
  }

  /** A link that opens another tab changes nothing here; the router prevents what it follows itself. */
  protected onLinkClick({ defaultPrevented }: Event): void {
    // The click bubbles up from the link inside the row, so the router has already dealt with it
    // here. With Ctrl held, for instance, the router leaves the click to the browser, the default
    // is not prevented and nothing is emitted.
    if (defaultPrevented) {
      this.chatSelected.emit();
    }
  }

  protected userSelected(user: User): void {
    // Only passes the choice on; chatSelected follows when the chat exists. Another choice before
    // that makes switchMap drop the wait for the first.
    this.chosen.next(user);
  }
}
