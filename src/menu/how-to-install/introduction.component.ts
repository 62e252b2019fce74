import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type TranslatedText } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

/** How this browser installs the app, or that another one is needed for it. */
@Component({
  selector: 'kavo-introduction',
  imports: [TranslatePipe],
  template: `
    <img alt="" [src]="headerImage()" />
    @if (browserIsNotSupported()) {
      <p>{{ 'DOWNLOAD.NotSupported.paragraphOne' | translate }}</p>
      <p>{{ 'DOWNLOAD.NotSupported.paragraphTwo' | translate }}</p>
    } @else {
      <h2>{{ headline() }}</h2>
      <ol>
        <li>{{ stepOne() }}</li>
        <li>{{ stepTwo() }}</li>
      </ol>
    }
  `,
  styleUrl: './guide.scss',
  styles: `
    :host {
      max-width: 420px;
    }

    :host(.unsupported) {
      max-width: 390px;
    }

    ol {
      display: grid;
      gap: 12px;
      padding-inline-start: 1.5em;
      list-style: decimal;
      text-align: left; /* beside the numbers, in Arabic too */
    }

    li::marker {
      color: var(--text-medium);
      font-variant-numeric: tabular-nums;
    }
  `,
  host: { '[class.unsupported]': 'browserIsNotSupported()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IntroductionComponent {
  readonly headerImage = input.required<string>();
  readonly browserIsNotSupported = input(false);
  readonly headline = input<TranslatedText>();
  readonly stepOne = input<TranslatedText>();
  readonly stepTwo = input<TranslatedText>();
}
