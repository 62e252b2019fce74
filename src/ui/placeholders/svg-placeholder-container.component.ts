/*
 * Stacks the projected picture above an optional sentence and centres both in the full height of
 * the place around it. The narrow width for the text applies only from 768px on; below that the
 * sentence takes 80% of the width, up to 400px.
 */
import { booleanAttribute, ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type TranslatedText } from '@kavo/translations/text-key';

/** Centres a picture and a sentence where there is nothing to show yet. */
@Component({
  selector: 'kavo-svg-placeholder-container',
  template: `
    <ng-content />
    @if (placeholderText(); as text) {
      <p [class.width-280]="placeholderTextWidth280()">{{ text }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      align-content: center;
      width: 100%;
      height: 100%;
      padding: 24px 0;
    }

    p {
      width: min(400px, 80%);
      margin: 0 auto;
      color: var(--text-medium);
      text-align: center;
      text-wrap: balance;
    }

    @media (min-width: 768px) {
      .width-280 {
        width: 280px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SvgPlaceholderContainerComponent {
  /**
   * Without a text there is no paragraph at all, only the picture.
   */
  readonly placeholderText = input<TranslatedText>();
  /** In narrow lists. */
  readonly placeholderTextWidth280 = input(false, { transform: booleanAttribute });
}
