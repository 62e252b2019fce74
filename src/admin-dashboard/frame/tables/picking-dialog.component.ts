/*
 * Frames a table handed in as content with two tabs, a search field, a button that adds and one
 * that closes. It neither filters nor picks rows itself. Whoever uses it passes in the number of
 * picked rows and binds the two models, so that a new search term or tab reaches the table
 * outside. That number alone decides whether one can add, open the second tab or leave unasked.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, model, output } from '@angular/core';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { type Text, type TranslatedText } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { SearchInputComponent } from '@kavo/ui/inputs/search/search-input.component';
import { type Tab, TabsComponent } from '@kavo/ui/navigation/tabs.component';

/** What stands around a table from which one picks rows in a dialog: all of them or the picked ones, and the search. */
@Component({
  selector: 'kavo-picking-dialog',
  imports: [IconComponent, SearchInputComponent, TabsComponent, TranslatePipe],
  template: `
    <h2 class="sr">{{ title() | translate }}</h2>
    <header>
      <kavo-tabs
        [label]="title()"
        [tabs]="tabs()"
        [chosen]="viewSelectionOnly() ? 'selected' : 'all'"
        (chosenChange)="viewSelectionOnly.set($event === 'selected')"
      />
      <div class="tools">
        <kavo-search-input [searchFocused]="true" [(searchTerm)]="searchTerm" />
        <button type="button" class="btn primary" [disabled]="count() === 0" (click)="picked.emit()">
          {{ 'ADMIN_DASHBOARD.GENERAL.add' | translate }}
        </button>
        <button
          type="button"
          class="icon-btn"
          [attr.aria-label]="'SPOKEN.close' | translate"
          (click)="leave()"
        >
          <kavo-icon name="close" />
        </button>
      </div>
    </header>
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      height: 100%;
    }

    /* In narrow dialogs the tools stand above the tabs, which stay on the line. */
    header {
      flex: none;
      display: flex;
      flex-wrap: wrap-reverse;
      gap: 0 12px;
      padding-inline: 8px 12px;
      border-bottom: 1px solid var(--gray-200);
    }

    kavo-tabs {
      align-self: end;
      margin-bottom: -1px;
    }

    .tools {
      flex: 1 1 320px;
      display: flex;
      align-items: center;
      justify-content: end;
      gap: 12px;
      min-width: 0;
      min-height: 64px;
    }

    kavo-search-input {
      flex: 0 1 320px;
      min-width: 0;
    }

    .btn {
      flex: none;
    }
  `,
  host: { '[attr.title]': 'null' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickingDialogComponent {
  readonly title = input.required<Text>();
  /** How many are picked. */
  readonly count = input.required<number>();
  /**
   * Bound both ways, to the search field inside and to the parent outside, which has to apply it
   * to the rows.
   */
  readonly searchTerm = model('');
  readonly viewSelectionOnly = model(false);
  /**
   * Carries no rows, as this component is told only how many there are. It does not close the
   * dialog either.
   */
  readonly picked = output();

  /**
   * The condition is handed over as a function because a required input has no value yet while
   * fields are set up; reading it right here would throw. With nothing picked there is nothing to
   * lose.
   */
  protected readonly leave = askBeforeLeaving(() => this.count() > 0);
  private readonly texts = inject(TextService);

  /**
   * The first label is a key still to be translated, the second is finished text, since it
   * contains a number; hence the cast. With a count of 3 it is the localised 3, a blank and the
   * translated word. With 0 the tab stays visible but is disabled.
   */
  protected readonly tabs = computed((): Tab[] => [
    { id: 'all', label: 'ADMIN_DASHBOARD.GENERAL.all' },
    {
      id: 'selected',
      label:
        `${new L10nNumberPipe().transform(this.count())} ${this.texts.get('ADMIN_DASHBOARD.GROUP.selected')}` as TranslatedText,
      disabled: this.count() === 0,
    },
  ]);
}
