import { Component, Prop } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';

/**
 * Buttons that belong together.
 *
 * @slot - The buttons.
 */
@Component({ tag: 'vorno-button-group', styleUrl: 'vorno-button-group.css', shadow: true })
export class VornoButtonGroup {
  @Prop() readonly orientation: 'horizontal' | 'vertical' = 'horizontal';
  /** Joins them into one control. */
  @Prop() readonly segmented?: boolean;
  /** Lets them share the whole width. */
  @Prop() readonly stretch?: boolean;
  /** Those that don't fit begin a new line. */
  @Prop() readonly wrap?: boolean;

  render() {
    const isRow = this.orientation === 'horizontal';
    return (
      <vorno-stack
        align={!isRow && this.stretch ? 'stretch' : 'start'}
        class={joinClassNames('button-group', { 'button-group--segmented': this.segmented })}
        justify={isRow && this.stretch ? 'stretch' : 'start'}
        orientation={this.orientation}
        role="group"
        spacing={this.segmented ? '0' : '8'}
        wrap={this.wrap}
      >
        <slot />
      </vorno-stack>
    );
  }
}
