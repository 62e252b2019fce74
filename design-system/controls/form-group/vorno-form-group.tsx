import { Component, Prop } from '@stencil/core';

/** Fields one below the other, or side by side where there is room. */
@Component({ tag: 'vorno-form-group', styleUrl: 'vorno-form-group.css', scoped: true })
export class VornoFormGroup {
  @Prop() readonly orientation: 'vertical' | 'horizontal' = 'vertical';

  render() {
    return (
      <div class={`form-group form-group--orientation-${this.orientation}`}>
        <slot />
      </div>
    );
  }
}
