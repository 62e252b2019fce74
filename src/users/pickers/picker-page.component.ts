import { ChangeDetectionStrategy, Component, input, model, output } from '@angular/core';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { ToolbarSecondRowDirective, TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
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
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page>
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget matIcon="close" (click)="closed.emit()" />
        <kavo-top-bar-title-widget>{{ titleKey() | translate }}</kavo-top-bar-title-widget>
        @if (picksSeveral()) {
          <button kavoTopBarRight type="button" class="btn primary" (click)="done.emit()">
            {{ 'TASK.done' | translate }}
          </button>
        }
        <kavo-search-input kavoToolbarSecondRow [searchFocused]="focusSearch()" [(searchTerm)]="searchTerm" />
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
  /** Otherwise the first choice ends it. */
  readonly picksSeveral = input(true);
  readonly focusSearch = input(false);
  readonly searchTerm = model('');
  readonly closed = output();
  readonly done = output();
}
