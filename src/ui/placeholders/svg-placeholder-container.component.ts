import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type TranslatedText } from '@kavo/translations/text-key';

/** Centres a picture and a sentence where there is nothing to show yet. */
@Component({
  selector: 'kavo-svg-placeholder-container',
  template: `
    <ng-content />
    @if (placeholderText(); as text) {
      <p>{{ text }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 280px);
      place-content: center;
      gap: 16px;
      width: 100%;
      height: 100%;
      padding: 24px;
    }

    p {
      color: var(--text-medium);
      text-align: center;
      text-wrap: balance;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SvgPlaceholderContainerComponent {
  readonly placeholderText = input<TranslatedText>();
}
