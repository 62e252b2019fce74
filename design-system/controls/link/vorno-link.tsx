import { Component, Prop } from '@stencil/core';
import { linkAddress } from '../../foundation/markup/link-address';

/** A link in a text or beside it. */
@Component({ tag: 'vorno-link', styleUrl: 'vorno-link.css', shadow: true })
export class VornoLink {
  @Prop() readonly href?: string;
  @Prop() readonly label?: string;
  @Prop() readonly target?: string;

  render() {
    return (
      <a
        class="link"
        href={linkAddress(this.href)}
        part="link"
        rel={this.target === '_blank' ? 'noreferrer' : undefined}
        target={this.target}
      >
        {this.label}
      </a>
    );
  }
}
