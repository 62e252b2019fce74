import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  contentChild,
  inject,
  input,
  model,
  output,
  viewChild,
} from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '../dialogs/dialog-reference';
import { SpinnerComponent } from '../feedback/spinner.component';
import { OnSwipeDirective } from '../gestures/on-swipe.directive';
import { type IconName } from '../icon/icon.component';
import { SearchInputComponent } from '../inputs/search/search-input.component';
import { ContentComponent } from './content.component';
import { PageComponent } from './page.component';
import { ToolbarSecondRowDirective, TopBarComponent } from './top-bar.component';
import {
  TopBarBackButtonWidgetComponent,
  TopBarProgressWidgetComponent,
  TopBarSelectedCounterComponent,
  TopBarTitleWidgetComponent,
} from './top-bar-widgets';

/**
 * The page that fills a dialog: the way out, the title, what can be done, a search where there is a term for it, and below
 * them whatever stands inside. Buttons marked `kavoTopBarRight` join the bar.
 *   <kavo-dialog-page title="PROFILE.yourProfile" action="PROFILE.save" [isBusy]="isSaving()" (act)="save()">…</kavo-dialog-page>
 * A list that has to know what scrolls brings a `<kavo-content>` of its own.
 */
@Component({
  selector: 'kavo-dialog-page',
  imports: [
    ContentComponent,
    OnSwipeDirective,
    PageComponent,
    SearchInputComponent,
    SpinnerComponent,
    ToolbarSecondRowDirective,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarProgressWidgetComponent,
    TopBarSelectedCounterComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page kavoOnSwipe (swipeRightTriggered)="onSwipe()">
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget [matIcon]="wayOut()" (click)="dialog.leave()" />
        @if (selectedCount()) {
          <kavo-top-bar-selected-counter [count]="selectedCount()" />
        }
        <!-- The dialog is called by it all the time. -->
        <kavo-top-bar-title-widget [hidden]="selectedCount()" (click)="titleClick.emit()">{{
          title() | translate
        }}</kavo-top-bar-title-widget>
        <ng-content select="[kavoTopBarRight]" ngProjectAs="[kavoTopBarRight]" />
        @if (action(); as action) {
          <button
            kavoTopBarRight
            class="btn"
            [class]="isQuiet() ? 'text' : 'primary'"
            [class.loading]="isBusy()"
            [type]="form() ? 'submit' : 'button'"
            [attr.form]="form()"
            [attr.aria-disabled]="isBusy()"
            [disabled]="!canAct() && !isBusy()"
            (click)="onAction($event)"
          >
            <span>{{ action | translate }}</span>
            @if (isBusy()) {
              <kavo-spinner [strokeWidth]="2" />
            }
          </button>
        }
        @if (searchTerm() !== undefined) {
          <kavo-search-input
            kavoToolbarSecondRow
            [searchFocused]="focusSearch()"
            [searchTerm]="searchTerm() ?? ''"
            (searchTermChange)="searchTerm.set($event)"
          />
        }
        @if (isBusy() && !action()) {
          <kavo-top-bar-progress-widget />
        }
      </kavo-top-bar>
      <ng-content select="kavo-content" />
      @if (!ownContent()) {
        <kavo-content [inert]="isBusy()"><ng-content /></kavo-content>
      }
    </kavo-page>
  `,
  styles: `
    :host {
      display: contents;
    }

    [hidden] {
      display: none;
    }

    kavo-search-input {
      flex: 1;
    }
  `,
  host: { '[attr.title]': 'null' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DialogPageComponent {
  readonly title = input.required<Text>();
  /** What the main button says; there is none without it. */
  readonly action = input<Text>();
  readonly canAct = input(true);
  /** The action is under way: nothing else can be done, and the button keeps the focus for another try. */
  readonly isBusy = input(false);
  /** The action is only a step on the way, or does nothing yet. */
  readonly isQuiet = input(false, { transform: booleanAttribute });
  /** The id of the form that the main button sends, in place of `act`. */
  readonly form = input<string>();
  /** A cross for what is given up, an arrow for what one comes back from. */
  readonly wayOut = input<IconName & ('close' | 'arrow_back')>('arrow_back');
  /** Stands in the title's place. */
  readonly selectedCount = input(0);
  readonly focusSearch = input(false, { transform: booleanAttribute });
  readonly searchTerm = model<string>();
  readonly act = output();
  readonly titleClick = output();

  protected readonly dialog = inject(DialogReference);
  protected readonly ownContent = contentChild(ContentComponent);
  private readonly search = viewChild(SearchInputComponent);

  /** For who has found one thing and looks for the next. */
  goOnSearching(): void {
    this.search()?.focus();
  }

  /** Where one picks people, a row of those who are picked is moved sideways. Groups are picked in the same way. */
  protected onSwipe(): void {
    if (this.wayOut() === 'arrow_back' || this.searchTerm() === undefined) {
      this.dialog.leave();
    }
  }

  protected onAction(event: Event): void {
    if (this.isBusy()) {
      event.preventDefault();
    } else {
      this.act.emit();
    }
  }
}
