import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { PlaceholderDrawingComponent, type PlaceholderPicture } from './placeholder-drawing.component';

/** What an empty place is about. The drawing comes when it is needed, and few places are ever empty. */
@Component({
  selector: 'kavo-placeholder-picture',
  imports: [PlaceholderDrawingComponent],
  template: `
    @defer (on immediate) {
      <kavo-placeholder-drawing [picture]="picture()" />
    }
  `,
  styles: `
    :host {
      display: block;
      width: min(200px, 80%);
      margin: 0 auto;
      aspect-ratio: 4 / 3;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceholderPictureComponent {
  readonly picture = input.required<PlaceholderPicture>();
}
