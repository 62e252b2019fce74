import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { type PageLoad } from './page-load';

/** Stands in the place of what is still being loaded, or can't be. */
@Component({
  selector: 'kavo-page-load',
  imports: [LoadFailedComponent, SpinnerComponent],
  template: `
    @if (load().hasFailed()) {
      <kavo-load-failed (retry)="load().retry()" />
    } @else {
      <kavo-spinner [diameter]="36" [strokeWidth]="4" />
    }
  `,
  styles: `
    :host {
      display: grid;
      flex: 1;
      place-items: center;
      min-height: 240px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PageLoadComponent {
  readonly load = input.required<PageLoad<unknown>>();
}
