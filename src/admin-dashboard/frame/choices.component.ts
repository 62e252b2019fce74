import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { uniqueId } from '@kavo/platform/page/unique-id';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

export interface Choice<Value> {
  value: Value;
  text: Text;
  /** What it means; links in it can be followed. */
  description: Text;
  mark?: string;
}

/** A setting that is one of several, each with what it means. */
@Component({
  selector: 'kavo-choices',
  imports: [TranslatePipe],
  template: `
    <div role="radiogroup" [attr.aria-label]="label() | translate">
      @for (choice of choices(); track choice.value) {
        <label class="choice">
          <input
            type="radio"
            class="dot"
            [name]="name"
            [checked]="choice.value === chosen()"
            (change)="chosenChange.emit(choice.value)"
          />
          <span>
            {{ choice.text | translate }}
            @if (choice.mark) {
              <span class="mark">{{ choice.mark }}</span>
            }
            <small [innerHTML]="choice.description | translate"></small>
          </span>
        </label>
      }
    </div>
  `,
  styles: `
    .mark {
      color: var(--warn);
      font: var(--font-caption);
    }

    small ::ng-deep a {
      color: var(--theme-color-primary-text);
      text-decoration: underline;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChoicesComponent<Value> {
  readonly label = input.required<Text>();
  readonly choices = input.required<readonly Choice<Value>[]>();
  readonly chosen = input.required<Value | undefined>();
  readonly chosenChange = output<Value>();

  protected readonly name = uniqueId('choices');
}
