import { ChangeDetectionStrategy, Component, type ElementRef, input, output, viewChild } from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { type TableAction } from './table-action';

/** Chooses what is to be done with the selected rows of a table. */
@Component({
  selector: 'kavo-select',
  imports: [IconComponent, TranslatePipe],
  template: `
    <select
      #field
      [class.highlighted]="highlighted()"
      [attr.aria-label]="placeholderText() | translate"
      (change)="choose(field.value)"
    >
      <option value="" hidden selected>{{ placeholderText() | translate }}</option>
      <option value="--">--</option>
      @for (action of actions(); track action.value) {
        <option [value]="action.value">{{ action.text | translate }}</option>
      }
    </select>
    <kavo-icon name="keyboard_arrow_down" />
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      width: 240px;
    }

    select {
      appearance: none;
      width: 100%;
      min-height: 40px;
      padding-inline: 16px 40px;
      border-radius: var(--radius-control);
      background: var(--surface);
      box-shadow: inset 0 0 0 1px var(--gray-200);
      color: var(--text-medium);
      text-overflow: ellipsis;
      cursor: pointer;
    }

    option {
      background: var(--surface);
      color: var(--text);
    }

    .highlighted {
      box-shadow: inset 0 0 0 2px var(--theme-color-primary-text);
      color: var(--theme-color-primary-text);
    }

    kavo-icon {
      position: absolute;
      inset-block: 0;
      inset-inline-end: 8px;
      margin-block: auto;
      color: var(--gray-500);
      pointer-events: none;
    }

    .highlighted + kavo-icon {
      color: var(--theme-color-primary-text);
    }

    @media (forced-colors: active) {
      select {
        border: 1px solid;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActionSelectComponent<Value extends string = string> {
  readonly actions = input.required<readonly TableAction<Value>[]>();
  readonly placeholderText = input.required<Text>();
  /** There is something that an action could be done with. */
  readonly highlighted = input(false);

  /** Nothing for the first entry. */
  readonly optionSelected = output<Value | undefined>();

  private readonly field = viewChild.required<ElementRef<HTMLSelectElement>>('field');

  /** Shows that nothing is chosen, and tells nobody. */
  resetSelection(): void {
    this.field().nativeElement.value = '';
  }

  protected choose(value: string): void {
    this.optionSelected.emit(this.actions().find((action) => action.value === value)?.value);
  }
}
