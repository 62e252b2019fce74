import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

/** A page that shows the name of its area. */
@Component({
  selector: 'kavo-area-page',
  imports: [TranslatePipe],
  template: `<h1>{{ titleKey() | translate }}</h1>`,
  styles: `
    :host {
      display: block;
      padding: 24px;
    }

    h1 {
      margin: 0;
      font-size: 1.75rem;
      letter-spacing: -0.02em;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AreaPageComponent {
  /** From the route's data. */
  readonly titleKey = input.required<TextKey>();
}
