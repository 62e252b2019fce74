import { booleanAttribute, ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type TranslatedText } from '@kavo/translations/text-key';
import { IconComponent, type IconName } from '../icon/icon.component';

/** The one floating button of a page, for what people create there. */
@Component({
  selector: 'kavo-floating-action-button',
  imports: [IconComponent],
  template: `
    <button
      type="button"
      class="fab"
      [class.above-areas]="!noFooterNavigation()"
      (click)="buttonClick.emit($event)"
    >
      <kavo-icon [name]="icon()" />{{ text() }}
    </button>
  `,
  styles: `
    .above-areas {
      bottom: calc(80px + var(--safe-area-inset-bottom));
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FloatingActionButtonComponent {
  readonly text = input.required<TranslatedText>();
  readonly icon = input<IconName>('add');
  readonly noFooterNavigation = input(false, { transform: booleanAttribute });
  readonly buttonClick = output<Event>();
}
