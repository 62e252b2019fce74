import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  effect,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterOutlet } from '@angular/router';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '../dialogs/dialog-reference';
import { Layers } from '../dialogs/layers';
import { FooterNavigationComponent } from '../navigation/footer-navigation.component';
import { type PlaceholderPicture } from '../placeholders/placeholder-drawing.component';
import { PlaceholderPictureComponent } from '../placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '../placeholders/svg-placeholder-container.component';
import {
  CombinedViewComponent,
  CombinedViewDetailDirective,
  CombinedViewEmptyPlaceholderDirective,
} from './combined-view.component';
import { PageComponent } from './page.component';

/** The page of an area that lists what can be opened: the list is the content, and what is open has a route of its own. */
@Component({
  selector: 'kavo-list-page',
  imports: [
    CombinedViewComponent,
    CombinedViewDetailDirective,
    CombinedViewEmptyPlaceholderDirective,
    FooterNavigationComponent,
    PageComponent,
    PlaceholderPictureComponent,
    RouterOutlet,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page>
      <kavo-combined-view>
        <ng-content />
        <div kavoCombinedViewDetail [active]="isOpen()">
          <router-outlet (activate)="isOpen.set(true)" (deactivate)="isOpen.set(false)" />
        </div>
        <div kavoCombinedViewEmptyPlaceholder>
          <kavo-svg-placeholder-container
            [placeholderText]="isEmpty() ? (emptyText() | translate) : undefined"
          >
            <kavo-placeholder-picture [picture]="picture()" />
          </kavo-svg-placeholder-container>
        </div>
      </kavo-combined-view>
      @if (isOpen() ? !hasComposer() : !isSearching()) {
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
export class ListPageComponent {
  /** There is nothing to open. */
  readonly isEmpty = input.required<boolean>();
  readonly emptyText = input.required<TextKey>();
  readonly picture = input.required<PlaceholderPicture>();
  readonly isSearching = input(false);
  /** The search is to end: somebody has gone a step back. */
  readonly searchLeft = output();
  /** What is open has a composer, which stands in the place of the navigation. */
  readonly hasComposer = input(false, { transform: booleanAttribute });

  protected readonly isOpen = signal(false);

  constructor() {
    const layers = inject(Layers);
    const isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });
    // One pane at a time: the search takes the whole page, until something that was found is open.
    effect((onCleanup) => {
      if (isSingleView() && this.isSearching() && !this.isOpen()) {
        const search = new DialogReference();
        search.leave = () => this.searchLeft.emit();
        layers.add(search, null);
        onCleanup(() => search.close());
      }
    });
  }
}
