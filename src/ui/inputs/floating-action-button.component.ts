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
    /* Wherever it is written, it hangs above the lower end of its page, or above the areas that stand there. */
    :host {
      position: relative;
      flex: none;
      order: 1;
      height: 0;
    }

    .above-areas {
      bottom: 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FloatingActionButtonComponent {
  readonly text = input.required<TranslatedText>();
  readonly icon = input<IconName>('add');
  /** Nothing lies between it and the edge of the window. */
  readonly noFooterNavigation = input(false, { transform: booleanAttribute });
  readonly buttonClick = output<Event>();
}
