import { Component } from '@stencil/core';

/** Shows its content to assistive technology only. */
@Component({ tag: 'vorno-visually-hidden', styleUrl: 'vorno-visually-hidden.css', shadow: true })
export class VornoVisuallyHidden {
  render() {
    return <slot />;
  }
}
