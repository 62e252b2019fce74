import { Component, Host, Prop } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';

/** Space around content, and its place in it. */
@Component({ tag: 'vorno-box', styleUrl: 'vorno-box.css', shadow: true })
export class VornoBox {
  @Prop() readonly bordered?: boolean;
  @Prop() readonly centerBlock?: boolean;
  @Prop() readonly centerInline?: boolean;
  /** As wide and high as what it stands in. */
  @Prop() readonly cover?: boolean;
  /** Any CSS length. */
  @Prop() readonly maxWidth?: string;
  /** Any CSS overflow. */
  @Prop() readonly overflow: string = 'visible';
  /** The name of a space token. */
  @Prop() readonly padding: '0' | '2' | '4' | '8' | '12' | '16' | '20' | '24' | '32' = '0';

  render() {
    const { centerBlock, centerInline, cover, overflow } = this;
    const length = cover ? '100%' : undefined;
    return (
      <Host
        class={joinClassNames('box', { 'box--bordered': this.bordered, 'box--cover': cover })}
        style={{
          alignItems: centerBlock ? 'center' : undefined,
          display: centerBlock || centerInline ? 'flex' : undefined,
          height: length,
          justifyContent: centerInline ? 'center' : undefined,
          maxWidth: this.maxWidth,
          overflow,
          padding: `var(--s-space-${this.padding})`,
          position: overflow ? 'relative' : undefined,
          width: length,
        }}
      >
        <slot />
      </Host>
    );
  }
}
