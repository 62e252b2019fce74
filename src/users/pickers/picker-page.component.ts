import { ChangeDetectionStrategy, Component, input, model, output } from '@angular/core';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { ToolbarSecondRowDirective, TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import {
  TopBarBackButtonWidgetComponent,
  TopBarProgressWidgetComponent,
  TopBarTitleWidgetComponent,
} from '@kavo/ui/frame/top-bar-widgets';
import { SearchInputComponent } from '@kavo/ui/inputs/search/search-input.component';

/** The frame of a dialog in which one picks from a list. */
@Component({
  selector: 'kavo-picker-page',
  imports: [
    PageComponent,
    SearchInputComponent,
    ToolbarSecondRowDirective,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarProgressWidgetComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page>
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget matIcon="close" (click)="closed.emit()" />
        <kavo-top-bar-title-widget>{{ titleKey() | translate }}</kavo-top-bar-title-widget>
        @if (picksSeveral()) {
          <button
            kavoTopBarRight
            type="button"
            class="btn"
            [class]="isStep() ? 'text' : 'primary'"
            (click)="done.emit()"
          >
            {{ (isStep() ? 'TOPBAR.buttonContinue' : 'TASK.done') | translate }}
          </button>
        }
        <kavo-search-input kavoToolbarSecondRow [searchFocused]="focusSearch()" [(searchTerm)]="searchTerm" />
        @if (isBusy()) {
          <kavo-top-bar-progress-widget />
        }
      </kavo-top-bar>
      <ng-content />
    </kavo-page>
  `,
  styles: `
    kavo-search-input {
      flex: 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickerPageComponent {
  readonly titleKey = input.required<TextKey>();
  /** Whether several can be picked; otherwise the first choice closes the page. */
  readonly picksSeveral = input(true);
  /** Whether another page follows, so that the button says "Continue". */
  readonly isStep = input(false);
  /** Whether the choice is being carried out. */
  readonly isBusy = input(false);
  readonly focusSearch = input(false);
  readonly searchTerm = model('');
  readonly closed = output();
  readonly done = output();
}
