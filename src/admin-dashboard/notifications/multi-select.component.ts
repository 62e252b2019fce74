import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { type TextKey } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { PickerFieldComponent } from '@kavo/ui/inputs/date/picker-field.component';
import { filter, pairwise } from 'rxjs';

export interface SelectItem<Value> {
  text: TextKey;
  value: Value;
}

/** Several of a few things, ticked in a list that opens below the field. */
@Component({
  selector: 'kavo-multi-select',
  imports: [PickerFieldComponent, TranslatePipe],
  template: `
    <kavo-picker-field
      #field
      icon="keyboard_arrow_down"
      [label]="label()"
      [text]="text()"
      [disabled]="disabled()"
    >
      <ng-template>
        <form class="list" (submit)="$event.preventDefault(); field.close()">
          @for (item of items(); track item.value) {
            <label>
              <input
                type="checkbox"
                class="tick"
                [checked]="chosen().includes(item.value)"
                (change)="toggle(item.value)"
              />{{ item.text | translate }}
            </label>
          }
          <button class="btn text">{{ 'FORM.action.done' | translate }}</button>
        </form>
      </ng-template>
    </kavo-picker-field>
  `,
  styles: `
    .list {
      display: grid;
      min-width: 230px;
      padding-block: 8px 4px;
    }

    label {
      display: flex;
      align-items: center;
      gap: 12px;
      min-height: 48px;
      padding-inline: 16px;
      cursor: pointer;
    }

    .btn {
      justify-self: end;
      margin-inline-end: 4px;
    }

    @media (hover: hover) {
      label:hover {
        background: var(--gray-100);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MultiSelectComponent<Value extends string> {
  readonly label = input.required<TextKey>();
  readonly items = input.required<readonly SelectItem<Value>[]>();
  readonly selectedItems = input<readonly Value[]>([]);
  readonly disabled = input(false);
  /** When the list closes, in the order of the items. */
  readonly selectionChanged = output<Value[]>();

  private readonly texts = inject(TextService);
  private readonly field = viewChild.required(PickerFieldComponent);

  /** An answer that says the same again changes nothing in the open list. */
  private readonly selected = computed(() => this.selectedItems(), {
    equal: (one, other) => one.join() === other.join(),
  });
  protected readonly chosen = linkedSignal(() => this.selected());
  private readonly chosenItems = computed(() =>
    this.items().filter(({ value }) => this.chosen().includes(value)),
  );
  protected readonly text = computed(() =>
    this.chosenItems()
      .map(({ text }) => this.texts.get(text))
      .join(', '),
  );

  constructor() {
    toObservable(computed(() => this.field().isOpen()))
      .pipe(
        pairwise(),
        filter(([wasOpen, isOpen]) => wasOpen && !isOpen),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.selectionChanged.emit(this.chosenItems().map(({ value }) => value)));
  }

  protected toggle(value: Value): void {
    this.chosen.update((chosen) =>
      chosen.includes(value) ? chosen.filter((each) => each !== value) : [...chosen, value],
    );
  }
}
