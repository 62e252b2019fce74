/*
 * Lets one choose an action for the selected rows and sends it on when the button is pressed. The
 * choice arrives from the select and is kept in a signal until then; the button needs both a
 * choice and at least one selected row. Carrying the action out is up to the parent, which also
 * has to call reset() when the choice should go, because confirming keeps it.
 */
import { ChangeDetectionStrategy, Component, input, output, signal, viewChild } from '@angular/core';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { ActionSelectComponent } from './action-select.component';
import { type TableAction } from './table-action';

/** Above a table: what is to be done with its selected rows, and the button that does it. */
@Component({
  selector: 'kavo-selection-actions',
  imports: [ActionSelectComponent, L10nNumberPipe, TranslatePipe],
  template: `
    <kavo-select
      placeholderText="ADMIN_DASHBOARD.GROUP.actions"
      [actions]="actions()"
      [highlighted]="selectedCount() > 0"
      (optionSelected)="chosen.set($event)"
    />
    <button
      type="button"
      class="btn quiet"
      aria-describedby="selected-count"
      [disabled]="selectedCount() === 0 || !chosen()"
      (click)="confirm()"
    >
      {{ 'ADMIN_DASHBOARD.GENERAL.submit' | translate }}
    </button>
    <!-- A search hides some of them. -->
    <span id="selected-count" class="num">
      @if (selectedCount() > 0) {
        {{ selectedCount() | l10nNumber }} {{ 'ADMIN_DASHBOARD.GROUP.selected' | translate }}
      }
    </span>
  `,
  styles: `
    :host {
      display: contents;
    }

    span {
      color: var(--text-medium);
      font: var(--font-small);

      &:empty {
        display: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SelectionActionsComponent<Action extends string = string> {
  readonly actions = input.required<readonly TableAction<Action>[]>();
  readonly selectedCount = input.required<number>();
  readonly confirmed = output<Action>();

  /**
   * Can be read only once the view has been created, so reset() must not be called before that.
   */
  private readonly select = viewChild.required(ActionSelectComponent);
  protected readonly chosen = signal<Action | undefined>(undefined);

  /** Nothing is chosen any more. */
  reset(): void {
    // The choice lives here and in the select. Clearing only one would leave a shown action with a
    // disabled button, or the reverse.
    this.chosen.set(undefined);
    this.select().resetSelection();
  }

  protected confirm(): void {
    // Does not look at the number of rows: the disabled button sees to that.
    const action = this.chosen();
    if (action) {
      this.confirmed.emit(action);
    }
  }
}
