import { Component, Prop } from '@stencil/core';
import { joinClassNames } from '../join-class-names';

/** Lays its children out in a column or a row, with the same gap between them. */
@Component({ tag: 'vorno-stack', styleUrl: 'vorno-stack.css', shadow: true })
export class VornoStack {
  /** Where the children stand across the stack's direction. */
  @Prop() readonly align: 'start' | 'center' | 'end' | 'stretch' = 'start';
  /** The tag of the box around the children. */
  @Prop() readonly as: string = 'div';
  /** How the children share the stack's direction; with `stretch` they also grow. */
  @Prop() readonly justify:
    'start' | 'center' | 'end' | 'space-between' | 'space-around' | 'space-evenly' | 'stretch' = 'start';
  @Prop() readonly orientation: 'vertical' | 'horizontal' = 'vertical';
  /** The gap, as the name of a space token. */
  @Prop() readonly spacing: '0' | '2' | '4' | '8' | '12' | '16' | '20' | '24' | '32' = '0';
  /** Lets children that do not fit go on in a further line. */
  @Prop() readonly wrap: boolean = false;

  render() {
    const Box = this.as;
    return (
      <Box
        class={joinClassNames(
          'stack',
          `stack--align-${this.align}`,
          `stack--justify-${this.justify}`,
          `stack--orientation-${this.orientation}`,
          { 'stack--wrap': this.wrap },
        )}
        style={{ gap: `var(--s-space-${this.spacing})` }}
      >
        <slot />
      </Box>
    );
  }
}
