import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type ReactionType } from '@kavo/model/reactions';

/** The picture of a reaction. Clicks reach what lies around it. */
@Component({
  selector: 'kavo-reactions',
  template: `<img
    [src]="'/assets/img/reactions/' + reaction() + '.png'"
    [alt]="reaction()"
    [width]="size()"
    [height]="size()"
  />`,
  styles: `
    :host {
      display: block;
      pointer-events: none;
    }

    img {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReactionsComponent {
  readonly reaction = input.required<ReactionType>();
  readonly size = input(16);
}
