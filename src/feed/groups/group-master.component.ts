import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { GROUPS_ROUTE_NAME, NavigationService } from '@kavo/core/navigation/navigation.service';
import { filterGroupsByName } from '@kavo/model/groups/filter-groups-by-name';
import { type Group } from '@kavo/model/groups/group';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { BannerComponent } from '@kavo/ui/feedback/banner.component';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { NetworkBannerComponent } from '@kavo/ui/feedback/network-banner.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { ChipListComponent } from '@kavo/ui/inputs/filters/chip-list.component';
import { type ChipConfig } from '@kavo/ui/inputs/filters/chip-config';
import { SearchHeaderComponent } from '@kavo/ui/inputs/search/search-header.component';
import { SearchInputComponent } from '@kavo/ui/inputs/search/search-input.component';
import { tellResults } from '@kavo/ui/inputs/search/tell-results';
import { PullToRefreshDirective } from '@kavo/ui/lists/pull-to-refresh.directive';
import { PullToRefreshService } from '@kavo/ui/lists/pull-to-refresh.service';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { PlaceholderPictureComponent } from '@kavo/ui/placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { filter } from 'rxjs';
import { GroupListItemComponent, OpenGroupListItemComponent } from './group-list-item.component';
import { GroupUiStateService } from './group-ui-state.service';
import { OpenGroupsDataService } from './open-groups-data.service';

const CHIP = { textColor: 'gray-500', borderColor: 'gray-200', fillColor: 'white' } as const;

/** The list of groups: the user's own, or those that are open to everybody. */
@Component({
  selector: 'kavo-group-master',
  imports: [
    BannerComponent,
    ChipListComponent,
    ContentComponent,
    GroupListItemComponent,
    LoadFailedComponent,
    NetworkBannerComponent,
    OpenGroupListItemComponent,
    PlaceholderPictureComponent,
    PullToRefreshDirective,
    SearchHeaderComponent,
    SearchInputComponent,
    SpinnerComponent,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
    VirtualListComponent,
  ],
  template: `
    <kavo-search-header
      [translatedTitle]="'GROUP.titleGroupList' | translate"
      [hasShadow]="isScrolled()"
      [hidden]="isSearching() && isSingleView()"
    />
    <kavo-content
      #content
      kavoPullToRefresh
      (pulledToRefresh)="groups.requestGroups()"
      (scroll)="isScrolled.set(content.element.scrollTop > 0)"
    >
      <kavo-banner />
      <kavo-network-banner />
      <kavo-search-input
        hasCancelButton
        [class.alone]="isSearching() && isSingleView()"
        [searchTerm]="searchTerm()"
        [(searchFocused)]="isSearching"
        (searchFocusedChange)="searchFocused.emit($event)"
        (isFocused)="onFocus($event)"
        (searchTermChange)="onSearch($event)"
      />
      @if (state.hasOpenGroups) {
        <kavo-chip-list [chipsConfig]="chips()" />
      }
      @if (shown().length) {
        <kavo-virtual-list [items]="shown()" [scroller]="content.element" [key]="keyOf">
          <ng-template let-group>
            @if (state.uiState() === 'openGroups') {
              <kavo-open-group-list-item
                [group]="group"
                [searchTerm]="searchTerm()"
                (groupSelected)="onSelectGroup($event)"
              />
            } @else {
              <kavo-group-list-item [group]="group" [searchTerm]="searchTerm()" />
            }
          </ng-template>
        </kavo-virtual-list>
      }
      @if (hasFailed()) {
        <kavo-load-failed (retry)="reload()" />
      } @else if (!shown().length) {
        @if (isLoading()) {
          <kavo-spinner [diameter]="36" />
        } @else if (searchTerm()) {
          <kavo-svg-placeholder-container
            placeholderTextWidth280
            [placeholderText]="'GROUP.search.placeholder' | translate"
          >
            <kavo-placeholder-picture picture="search" />
          </kavo-svg-placeholder-container>
        } @else if (isSingleView()) {
          <kavo-svg-placeholder-container
            [placeholderText]="
              (state.uiState() === 'openGroups' ? 'INBOX.noMessage' : 'GROUP.placeholder') | translate
            "
          >
            <kavo-placeholder-picture picture="groupList" />
          </kavo-svg-placeholder-container>
        }
      }
    </kavo-content>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      height: 100%;
      background: var(--bg-1);
    }

    kavo-search-input {
      padding: 10px 16px 12px;
    }

    @media (max-width: 767px) {
      kavo-search-input {
        padding-top: 0;
      }

      kavo-search-input.alone {
        padding-top: calc(10px + var(--safe-area-inset-top));
      }
    }

    kavo-chip-list {
      padding: 0 16px 12px;
    }

    kavo-spinner {
      margin: 24px auto;
    }

    kavo-svg-placeholder-container {
      height: auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupMasterComponent {
  readonly searchFocused = output<boolean>();

  protected readonly groups = inject(GroupsFacade);
  protected readonly state = inject(GroupUiStateService);
  protected readonly openGroups = inject(OpenGroupsDataService);
  private readonly router = inject(Router);
  private readonly dialogs = inject(DialogService);
  private readonly texts = inject(TextService);

  protected readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });
  protected readonly isSettled = toSignal(this.groups.isSettled());
  private readonly own = toSignal(this.groups.getSortedGroups(), { requireSync: true });
  private readonly held = toSignal(this.groups.getGroupDictionary(), { requireSync: true });
  private readonly content = viewChild.required(ContentComponent);
  private readonly field = viewChild.required(SearchInputComponent);

  protected readonly isScrolled = signal(false);
  protected readonly isSearching = signal(false);
  protected readonly searchTerm = signal('');
  protected readonly shown = computed(() =>
    filterGroupsByName(
      this.state.uiState() === 'openGroups' ? (this.openGroups.openGroups() ?? []) : this.own(),
      this.searchTerm(),
    ),
  );
  private readonly hasOwnFailed = toSignal(this.groups.hasFailed());
  protected readonly hasFailed = computed(() =>
    this.state.uiState() === 'openGroups'
      ? this.openGroups.openGroups() === null && !this.openGroups.loading()
      : this.hasOwnFailed(),
  );
  protected readonly isLoading = computed(() =>
    this.state.uiState() === 'openGroups' ? this.openGroups.loading() : !this.isSettled(),
  );
  protected readonly chips = computed((): ChipConfig[] => [
    {
      ...CHIP,
      text: this.texts.get('kavoWeb.groups.myGroupsChip'),
      isSelected: this.state.uiState() === 'groupList',
      callback: () => this.state.setGroupList(),
    },
    {
      ...CHIP,
      text: this.texts.get('kavoWeb.groups.openGroupsChip'),
      isSelected: this.state.uiState() === 'openGroups',
      callback: () => this.state.setOpenGroups(),
    },
  ]);

  protected readonly keyOf = ({ id }: Group) => id;

  constructor() {
    tellResults(this.searchTerm, () =>
      this.isLoading() || this.hasFailed() ? undefined : this.shown().length,
    );
    if (this.state.uiState() === 'openGroups') {
      // Others may have come since they were looked at last.
      this.state.setOpenGroups();
    }
    inject(NavigationService)
      .getScrollableRouteName(GROUPS_ROUTE_NAME)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.scrollToTop());
    const pullToRefresh = inject(PullToRefreshService);
    this.groups
      .isLoading()
      .pipe(
        filter((isLoading) => !isLoading),
        takeUntilDestroyed(),
      )
      .subscribe(() => pullToRefresh.finish());
  }

  cancelSearch(): void {
    this.field().cancelSearch();
  }

  protected reload(): void {
    if (this.state.uiState() === 'openGroups') {
      this.state.setOpenGroups();
    } else {
      this.groups.requestGroups();
    }
  }

  protected onFocus(isFocused: boolean): void {
    this.isSearching.set(isFocused);
    this.searchFocused.emit(isFocused);
  }

  protected onSearch(term: string): void {
    this.searchTerm.set(term);
    if (term) {
      this.scrollToTop();
    }
  }

  /** Whoever is not in an open group reads about it first. */
  protected onSelectGroup(group: Group): void {
    this.cancelSearch();
    if (this.held()[group.id]) {
      void this.router.navigate(['/groups', group.id]);
    } else {
      this.dialogs.modal(
        () => import('./info/group-info-dialog.component').then((m) => m.GroupInfoDialogComponent),
        group,
        { autoHeight: true },
      );
    }
  }

  private scrollToTop(): void {
    this.content().element.scrollTop = 0;
  }
}
