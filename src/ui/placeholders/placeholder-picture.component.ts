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
      width: min(400px, 80%);
      max-width: max(140px, 100vh - 240px); /* leaves room for the text on a phone that lies on its side */
      margin: 0 auto;
      aspect-ratio: 1;
    }

    @media (min-width: 768px) {
      :host(.width-280) {
        width: 280px;
      }
    }
  `,
  host: { '[class.width-280]': "picture() === 'search'" },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceholderPictureComponent {
  readonly picture = input.required<PlaceholderPicture>();
}
