import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';
import { type Creation } from './creation';

/** Begins with something new. While the last one is still being created, it shows that and waits. */
@Component({
  selector: 'kavo-creation-button',
  imports: [IconComponent, SpinnerComponent, TranslatePipe],
  template: `
    <button
      type="button"
      class="btn primary"
      [attr.aria-busy]="creation().isUnderWay()"
      [attr.aria-disabled]="creation().isUnderWay()"
      (click)="creation().isUnderWay() || begin.emit()"
    >
      @if (creation().isUnderWay()) {
        <kavo-spinner [diameter]="20" [strokeWidth]="2" />
      } @else {
        <kavo-icon [name]="icon()" />
      }
      {{ text() | translate }}
    </button>
  `,
  styles: `
    :host {
      flex: none;
    }

    kavo-spinner {
      color: inherit;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CreationButtonComponent {
  readonly icon = input.required<IconName>();
  readonly text = input.required<Text>();
  readonly creation = input.required<Creation<unknown>>();
  readonly begin = output();
}
