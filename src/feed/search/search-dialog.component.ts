import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  linkedSignal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { type SearchPostResult } from '@kavo/store/search/search-results';
import { SEARCH_TERM_MIN_LENGTH } from '@kavo/store/search/search-term';
import { SearchPostsFacade } from '@kavo/store/search/search.facade';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { OnSwipeDirective } from '@kavo/ui/gestures/on-swipe.directive';
import { SearchInputComponent } from '@kavo/ui/inputs/search/search-input.component';
import { tellResults } from '@kavo/ui/inputs/search/tell-results';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { PlaceholderPictureComponent } from '@kavo/ui/placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { debounceTime, Subject, take, tap } from 'rxjs';
import { SearchResultPostComponent } from './search-result-post.component';

const TYPING_PAUSE = 500;
const ROW_HEIGHT = 88;

/** Finds posts by their words. The last search is still there when it opens again. */
@Component({
  selector: 'kavo-search-dialog',
  imports: [
    ContentComponent,
    LoadFailedComponent,
    OnSwipeDirective,
    PageComponent,
    PlaceholderPictureComponent,
    SearchInputComponent,
    SearchResultPostComponent,
    SvgPlaceholderContainerComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TranslatePipe,
    VirtualListComponent,
  ],
  template: `
    <kavo-page kavoOnSwipe (swipeRightTriggered)="close()">
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget (click)="close()" />
        <!-- The name of the dialog. -->
        <h1 kavoTopBarLeft hidden>{{ 'SEARCH.placeholder' | translate }}</h1>
        <kavo-search-input
          kavoTopBarTitle
          [searchTerm]="searchTerm()"
          (searchTermChange)="onSearch($event)"
        />
      </kavo-top-bar>
      <kavo-content #content (pointerdown)="isTouched = true" (scroll)="isTouched && field().hideKeyboard()">
        @if (results()?.length) {
          <kavo-virtual-list
            [items]="results() ?? []"
            [scroller]="content.element"
            [key]="keyOf"
            [estimate]="heightOf"
            (firstIndexChange)="firstIndex = $event"
            (endReached)="loadMore()"
          >
            <ng-template let-result>
              <kavo-search-result-post [result]="result" (linkClicked)="dialog.close()" />
            </ng-template>
          </kavo-virtual-list>
          @if (hasFailed()) {
            <kavo-load-failed (retry)="search.loadMore()" />
          }
        } @else if (hasFailed()) {
          <kavo-load-failed (retry)="search.fetchSearchResults(searchTerm().trim())" />
        } @else if (isSearching()) {
          <kavo-search-result-post />
          <kavo-search-result-post />
          <kavo-search-result-post />
        } @else {
          <kavo-svg-placeholder-container [placeholderText]="emptyText() | translate">
            @if (!searchTerm()) {
              <kavo-placeholder-picture picture="search" />
            }
          </kavo-svg-placeholder-container>
        }
      </kavo-content>
    </kavo-page>
  `,
  styles: `
    kavo-search-input {
      padding-inline-end: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchDialogComponent {
  protected readonly dialog = inject(DialogReference);
  protected readonly search = inject(SearchPostsFacade);
  private readonly router = inject(Router);
  private readonly route = inject(ActivatedRoute);
  private readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true })();

  protected readonly results = toSignal(this.search.searchResultsPost$);
  private readonly isLoading = toSignal(this.search.isLoading$);
  protected readonly hasFailed = toSignal(this.search.hasFailed$);
  private readonly hasMore = toSignal(this.search.hasMorePostResults$);
  private readonly searchedTerm = toSignal(this.search.searchTerm$, { requireSync: true });
  /** Right after a restart the last search is still being read. */
  private readonly isInitialized = toSignal(this.search.isInitialized$, { requireSync: true });
  protected readonly searchTerm = linkedSignal<boolean, string>({
    source: this.isInitialized,
    computation: (_, former) => (this.hasTyped && former ? former.value : untracked(this.searchedTerm)),
  });
  /** From the first letter on: nobody is told that there is nothing before it was searched for. */
  protected readonly isSearching = computed(() => {
    const term = this.searchTerm().trim();
    return this.isLoading() || (term.length >= SEARCH_TERM_MIN_LENGTH && term !== this.searchedTerm());
  });
  protected readonly emptyText = computed((): TextKey => {
    if (!this.searchTerm()) {
      return 'SEARCH.emptySearchPlaceholder';
    }
    return this.searchTerm().length < SEARCH_TERM_MIN_LENGTH
      ? 'SEARCH.searchTermTooShortPlaceholder'
      : 'SEARCH.noResultsPlaceholder';
  });

  protected readonly field = viewChild.required(SearchInputComponent);
  private readonly list = viewChild(VirtualListComponent);
  private readonly terms = new Subject<string>();
  /** The list also scrolls by itself, to where it was left. */
  protected isTouched = false;
  private hasTyped = false;
  protected firstIndex = toSignal(this.search.scrollPositionIndex$.pipe(take(1)))() ?? 0;

  protected readonly keyOf = ({ id }: SearchPostResult) => id;
  protected readonly heightOf = () => ROW_HEIGHT;

  constructor() {
    this.setModalQueryParamInRoute('search');
    this.dialog.leave = () => this.close();
    this.search.searchAgain();
    tellResults(
      computed(() => this.searchTerm().trim()),
      () => (this.isSearching() || this.hasFailed() ? undefined : this.results()?.length),
    );
    this.terms
      .pipe(
        tap((term) => this.search.resetSearch(term)),
        debounceTime(TYPING_PAUSE),
        takeUntilDestroyed(),
      )
      .subscribe((term) => this.search.fetchSearchResults(term));

    const start = this.firstIndex;
    afterNextRender(() => this.list()?.scrollToIndex(start));
    afterRenderEffect(() => {
      this.isInitialized();
      // The next letter would take the place of what is selected.
      untracked(() => !this.hasTyped && this.field().select());
    });
    inject(DestroyRef).onDestroy(() => this.search.setScrollPosition(this.firstIndex));
  }

  protected onSearch(term: string): void {
    this.hasTyped = true;
    this.searchTerm.set(term);
    this.terms.next(term.trim());
  }

  protected loadMore(): void {
    if (this.hasMore() && !this.isLoading()) {
      this.search.loadMore();
    }
  }

  protected close(): void {
    this.setModalQueryParamInRoute(null);
    this.dialog.close();
  }

  /** On phones a reload opens the dialog again, and so does the way back from what was found. A link may do so anywhere. */
  private setModalQueryParamInRoute(modal: 'search' | null): void {
    if (this.isSingleView || !modal) {
      void this.router.navigate([], {
        relativeTo: this.route,
        queryParams: { modal },
        queryParamsHandling: 'merge',
        replaceUrl: true,
      });
    }
  }
}
