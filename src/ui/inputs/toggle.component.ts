import { ChangeDetectionStrategy, Component, input, linkedSignal, output } from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '../icon/icon.component';

/** A setting with a switch. It doesn't wait for its host; the host's next value holds. */
@Component({
  selector: 'kavo-toggle',
  imports: [IconComponent, TranslatePipe],
  template: `
    <label class="setting" [class.warn]="color() === 'warn'">
      @if (icon(); as icon) {
        <kavo-icon [name]="icon" />
      }
      <span>{{ label() | translate }}</span>
      <input type="checkbox" role="switch" class="switch" [checked]="isOn()" (change)="toggle()" />
    </label>
  `,
  styles: `
    .warn {
      color: var(--warn);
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
