/*
 * Turns a `path` into a light grey backdrop whose outline is picked by the value of the very
 * attribute that selects the directive.
 */
import { Directive, input } from '@angular/core';

/**
 * Each outline spans 104 to 488 in both directions (in `arch`, 232 + 128 + 128 = 488), so they can
 * be swaped without moving what stands in front.
 */
const outlines = {
  arch: 'M232 104h128a128 128 0 0 1 128 128v240a16 16 0 0 1-16 16H120a16 16 0 0 1-16-16V232a128 128 0 0 1 128-128Z',
  bubble: 'M296 104a192 192 0 0 1 0 384H120a16 16 0 0 1-16-16V296a192 192 0 0 1 192-192Z',
  leaf: 'M232 104h240a16 16 0 0 1 16 16v240a128 128 0 0 1-128 128H120a16 16 0 0 1-16-16V232a128 128 0 0 1 128-128Z',
};

/** The grey shape behind a picture. */
@Directive({
  selector: 'path[kavoGround]',
  host: { fill: '#f2f2f5', '[attr.d]': 'outlines[kavoGround()]' },
})
export class GroundDirective {
  readonly kavoGround = input.required<keyof typeof outlines>();

  /**
   * Host bindings reach only members of the class, hence the field.
   */
  protected readonly outlines = outlines;
}
