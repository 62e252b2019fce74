import { Component, Element, Prop } from '@stencil/core';
import { holdContent } from '../../foundation/dom/content-place';

/** Fields one below the other, or side by side where there is room. */
@Component({ tag: 'vorno-form-group', styleUrl: 'vorno-form-group.css', scoped: true })
export class VornoFormGroup {
  @Element() private readonly host!: HTMLVornoFormGroupElement;

  @Prop() readonly orientation: 'vertical' | 'horizontal' = 'vertical';

  private readonly holdContent = holdContent(this.host);

  render() {
    return <div class={`form-group form-group--orientation-${this.orientation}`} ref={this.holdContent} />;
  }
}
