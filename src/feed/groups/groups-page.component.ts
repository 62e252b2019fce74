import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterOutlet } from '@angular/router';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import {
  CombinedViewComponent,
  CombinedViewDetailDirective,
  CombinedViewEmptyPlaceholderDirective,
} from '@kavo/ui/frame/combined-view.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { FooterNavigationComponent } from '@kavo/ui/navigation/footer-navigation.component';
import { PlaceholderPictureComponent } from '@kavo/ui/placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { GroupMasterComponent } from './group-master.component';

/** The groups, and the one that is open. */
@Component({
  selector: 'kavo-groups',
  imports: [
    CombinedViewComponent,
    CombinedViewDetailDirective,
    CombinedViewEmptyPlaceholderDirective,
    FooterNavigationComponent,
    GroupMasterComponent,
    PageComponent,
    PlaceholderPictureComponent,
    RouterOutlet,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page>
      <kavo-combined-view>
        <kavo-group-master (searchFocused)="isSearching.set($event)" />
        <div kavoCombinedViewDetail [active]="isOpen()">
          <router-outlet (activate)="isOpen.set(true)" (deactivate)="isOpen.set(false)" />
        </div>
        <div kavoCombinedViewEmptyPlaceholder>
          <kavo-svg-placeholder-container
            [placeholderText]="isEmpty() ? ('GROUP.placeholder' | translate) : undefined"
          >
            <kavo-placeholder-picture picture="groupList" />
          </kavo-svg-placeholder-container>
        </div>
      </kavo-combined-view>
      @if (isOpen() || !isSearching()) {
        <kavo-footer-navigation />
      }
    </kavo-page>
  `,
  styles: `
    kavo-combined-view {
      flex: 1;
      min-height: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupsPageComponent {
  private readonly groups = inject(GroupsFacade);
  private readonly first = toSignal(this.groups.getFirstGroupIDInList());
  private readonly isFresh = toSignal(this.groups.isFresh());
  protected readonly isEmpty = computed(() => this.isFresh() && !this.first());
  protected readonly isOpen = signal(false);
  protected readonly isSearching = signal(false);
}
