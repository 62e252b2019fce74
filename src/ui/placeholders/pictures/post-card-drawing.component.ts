import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** The post that the pictures of empty feeds have in common. */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- A drawing may hold nothing but SVG elements.
  selector: 'g[kavo-post-card-drawing]',
  templateUrl: './post-card-drawing.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostCardDrawingComponent {
  /** What the card's `filter` refers to. */
  readonly shadow = input.required<string>();
}
