/*
 * Puts a heading above whatever stands between its tags, so that the example pages share one width
 * and one spacing.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** One state of a widget, with its name above it. */
@Component({
  selector: 'kavo-example',
  template: `
    <h2>{{ name() }}</h2>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      max-width: 600px;
      padding-bottom: 32px;
    }

    h2 {
      margin-bottom: 12px;
      color: var(--text-medium);
      font: var(--font-label);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ExampleComponent {
  /**
   * Required, so a template that leaves the name out doesn't compile.
   */
  readonly name = input.required<string>();
}
