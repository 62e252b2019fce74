/*
 * Gives the rectangular skeleton one of two preset sizes, 200 by 14 px or 125 by 10 px, and sets
 * it into the line like a word.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { SkeletonComponent } from './skeleton.component';

/** Stands where one line of text will be. */
@Component({
  selector: 'kavo-text-skeleton',
  imports: [SkeletonComponent],
  template: `
    <kavo-skeleton
      shape="rectangle"
      [widthSize]="size() === 'big' ? 200 : 125"
      [heightSize]="size() === 'big' ? 14 : 10"
    />
  `,
  styles: `
    :host {
      display: inline-block;
      max-width: 100%;
      vertical-align: middle;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TextSkeletonComponent {
  /**
   * Anything but 'big' gets the smaller size.
   */
  readonly size = input<string>('big');
}
