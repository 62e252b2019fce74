/*
 * Stacks a disc, the shoulders and a head at 0.7 of its size, which therefore reaches from 25 up
 * to about -31. The shoulders end in an arc of radius 44 that follows the rim: 35.6² + 25.9² is
 * about 44².
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { HeadDrawingComponent } from './head-drawing.component';
import { lookOf, type Person } from './people';

/** Head and shoulders in a circle around 0 0 with a radius of 44. */
@Component({
  selector: 'g[kavo-portrait-drawing]',
  imports: [HeadDrawingComponent],
  template: `
    <svg:circle [attr.fill]="ground()" r="44" />
    <svg:path
      [attr.fill]="look().top"
      d="M-35.6 25.9C-29 18.5-17 19-8.4 15.5H8.4C17 19 29 18.5 35.6 25.9A44 44 0 0 1-35.6 25.9Z"
    />
    <svg:g kavo-head-drawing [person]="person()" transform="translate(0 25) scale(.7)" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PortraitDrawingComponent {
  readonly person = input.required<Person>();
  /**
   * Fills the disc, a light green unless the caller chooses otherwise.
   */
  readonly ground = input('#b7d7c8');

  protected readonly look = computed(() => lookOf(this.person()));
}
