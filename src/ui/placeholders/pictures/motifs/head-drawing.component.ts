/*
 * Layers a head from back to front, since SVG paints later shapes over earlier ones: the hair
 * behind, the neck, the ears, the face and the hair in front. The ears are drawn only for hair
 * that has no part behind the face.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { lookOf, type Person } from './people';

/** A head whose neck stands on 0 0, 80 high. */
@Component({
  selector: 'g[kavo-head-drawing]',
  template: `
    <svg:path [attr.fill]="look().hairColor" [attr.d]="look().hair.behind" />
    <svg:path [attr.fill]="look().neck" d="M-12-36H12V-10C12 4-12 4-12-10Z" />
    @if (!look().hair.behind) {
      <svg:path [attr.fill]="look().skin" d="M-20-51C-31-54-31-36-20-37ZM20-51C31-54 31-36 20-37Z" />
    }
    <svg:path
      [attr.fill]="look().skin"
      d="M0-78C15-78 23-68 23-50 23-30 14-17 0-17-14-17-23-30-23-50-23-68-15-78 0-78Z"
    />
    <svg:path [attr.fill]="look().hairColor" [attr.d]="look().hair.front" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HeadDrawingComponent {
  readonly person = input.required<Person>();

  /**
   * Without a `behind` outline the first path gets no `d` and paints nothing.
   */
  protected readonly look = computed(() => lookOf(this.person()));
}
