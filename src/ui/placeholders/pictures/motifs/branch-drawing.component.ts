/*
 * Paints a curved stem and two sets of leaves around the origin of a `g`, so whoever uses it
 * places, turns and mirrors the branch with a transform. The stem shares its colour with the
 * second set of leaves, and one flag switches both colour pairs to lighter ones.
 */
import { booleanAttribute, ChangeDetectionStrategy, Component, input } from '@angular/core';

/** A branch that grows up from 0 0 and bends to the right, 240 high. */
@Component({
  selector: 'g[kavo-branch-drawing]',
  template: `
    <svg:path
      fill="none"
      stroke-width="4"
      stroke-linecap="round"
      [attr.stroke]="pale() ? '#74af9c' : '#3b868a'"
      d="M0 0C-6-70 4-140 40-206"
    />
    <svg:path
      [attr.fill]="pale() ? '#b7d7c8' : '#60b29c'"
      d="M-2-38C-25-35-41-58-43-85-20-82-1-62-2-38ZM1-82C-22-81-35-105-33-131-11-126 5-105 1-82ZM9-125C-12-127-20-150-15-173 4-166 15-146 9-125ZM21-164C5-168 2-187 7-204 21-197 28-179 21-164ZM40-206C33-220 43-235 58-242 62-226 55-210 40-206Z"
    />
    <svg:path
      [attr.fill]="pale() ? '#74af9c' : '#3b868a'"
      d="M-1-52C-4-77 14-95 39-95 38-70 22-49-1-52ZM3-96C3-120 22-136 46-133 43-108 25-90 3-96ZM13-140C15-161 33-173 54-167 49-146 32-131 13-140ZM26-178C30-195 46-203 62-197 55-180 41-170 26-178Z"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BranchDrawingComponent {
  /**
   * The transform lets a bare `pale` in a template count as true, as on the first branch of the
   * post card.
   */
  readonly pale = input(false, { transform: booleanAttribute });
}
