import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { BranchDrawingComponent } from './branch-drawing.component';
import { GroundDirective } from './ground.directive';
import { PhotoDrawingComponent } from './photo-drawing.component';

/** A post in front of two branches. */
@Component({
  selector: 'g[kavo-post-card-drawing]',
  imports: [BranchDrawingComponent, GroundDirective, PhotoDrawingComponent],
  template: `
    <svg:path kavoGround="leaf" />
    <svg:g kavo-branch-drawing pale transform="translate(176 320) rotate(-10) scale(-.95 .95)" />
    <svg:g kavo-branch-drawing transform="translate(176 440) rotate(-42) scale(-.85 .85)" />
    <svg:rect [attr.filter]="shadow()" fill="#fff" x="152" y="176" width="288" height="304" rx="24" />
    <svg:g kavo-photo-drawing transform="translate(176 248)" />
    <svg:rect fill="#d1d1d6" x="176" y="400" width="192" height="16" rx="8" />
    <svg:rect fill="#d1d1d6" x="176" y="432" width="128" height="16" rx="8" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostCardDrawingComponent {
  /** What the card's `filter` refers to. */
  readonly shadow = input.required<string>();
}
