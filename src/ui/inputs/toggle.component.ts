import { ChangeDetectionStrategy, Component, input, linkedSignal, output } from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '../icon/icon.component';

/** A row with a switch. It doesn't wait for its host; the host's next value holds. */
@Component({
  selector: 'kavo-toggle',
  imports: [IconComponent, TranslatePipe],
  template: `
    <label class="row" [class.danger]="color() === 'warn'">
      @if (icon(); as icon) {
        <span class="lead" [class]="color()"><kavo-icon [name]="icon" /></span>
      }
      <span class="texts"
        ><span class="first"
          ><span>{{ label() | translate }}</span></span
        ></span
      >
      <input type="checkbox" role="switch" class="switch" [checked]="isOn()" (change)="toggle()" />
    </label>
  `,
  styles: `
    .accent {
      color: var(--theme-color-secondary-text);
    }

    .primary {
      color: var(--theme-color-primary-text);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ToggleComponent {
  readonly label = input.required<Text>();
  readonly value = input(false);
  readonly icon = input<IconName>();
  readonly color = input<'primary' | 'accent' | 'warn'>('accent');
  readonly toggledValue = output<boolean>();

  protected readonly isOn = linkedSignal(() => this.value());

  protected toggle(): void {
    this.isOn.update((isOn) => !isOn);
    this.toggledValue.emit(this.isOn());
  }
}
