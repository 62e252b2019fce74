import { Component, Prop } from '@stencil/core';
import { joinClassNames } from '../join-class-names';

/** A heading. How it looks (`level`) and what it is to the outline of the page (`as`) can differ. */
@Component({ tag: 'vorno-heading', styleUrl: 'vorno-heading.css', scoped: true })
export class VornoHeading {
  @Prop() readonly align: 'start' | 'center' | 'end' = 'start';
  /** The tag of the heading; without it, the one of its level. */
  @Prop() readonly as?: string;
  /** Makes the lines about equally long, unless `lines` limits them. */
  @Prop() readonly balance: boolean = true;
  /** The id of the heading itself, for `aria-labelledby`. */
  @Prop() readonly headingId?: string;
  @Prop() readonly level: 1 | 2 | 3 | 4 | 5 | 6 = 1;
  /** Cuts the heading after this many lines. */
  @Prop() readonly lines?: number;
  @Prop() readonly text?: string;
  /** Keeps the heading on one line, or on as many as `lines` says, and ends it with an ellipsis. */
  @Prop() readonly truncate: boolean = false;

  render() {
    if (!this.text) {
      // An empty one would be read out all the same.
      return undefined;
    }
    const Heading = this.as ?? `h${this.level}`;
    return (
      <Heading
        class={joinClassNames('heading', `heading--align-${this.align}`, `heading--level-${this.level}`, {
          'heading--balance': this.balance && !this.lines,
          'heading--clamped': this.lines,
          'heading--truncate': this.truncate,
        })}
        dir={this.truncate && !this.lines ? 'auto' : undefined}
        id={this.headingId}
        style={{ '-webkit-line-clamp': this.lines?.toString() }}
      >
        {this.text}
      </Heading>
    );
  }
}
