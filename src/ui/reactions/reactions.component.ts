/*
 * Shows a reaction as an image whose file is named after the type, so `thumbs-up` loads
 * `/assets/img/reactions/thumbs-up.png`. The translated name serves as alternative text.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type ReactionType } from '@kavo/model/reactions';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { reactionNames } from './reaction-names';

/** The picture of a reaction. Clicks reach what lies around it. */
@Component({
  selector: 'kavo-reactions',
  imports: [TranslatePipe],
  template: `<img
    [src]="'/assets/img/reactions/' + reaction() + '.png'"
    [alt]="names[reaction()] | translate"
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
  /**
   * Width and height in pixels: 16 fits the 24px discs of the preview, while the selector asks for
   * 32.
   */
  readonly size = input(16);
  protected readonly names = reactionNames;
}
