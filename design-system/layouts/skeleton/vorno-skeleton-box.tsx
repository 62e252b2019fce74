import { Component, Host, Prop } from '@stencil/core';

const RADII = ['xs', 's', 'sm', 'base', 'l', 'xl'];

/** Stands in for a picture or a block that is being loaded. */
@Component({ tag: 'vorno-skeleton-box', styleUrl: 'vorno-skeleton-box.css', shadow: true })
export class VornoSkeletonBox {
  @Prop() readonly animated: boolean = true;
  /** Any CSS aspect ratio. */
  @Prop() readonly aspectRatio?: string;
  /** The name of a radius token, or `pill`. */
  @Prop() readonly borderRadius: string = 'base';
  /** Any CSS length. */
  @Prop() readonly height?: string;
  /** Any CSS length. */
  @Prop() readonly width?: string;

  render() {
    const { aspectRatio, height, width, borderRadius } = this;
    const radius = RADII.includes(borderRadius) ? `var(--s-border-radius-${borderRadius})` : '100rem';
    return (
      <Host style={{ flexShrink: width && '0', width: width || aspectRatio ? undefined : '100%' }}>
        <div
          class={this.animated ? 'skeleton skeleton--animated' : 'skeleton'}
          style={{ aspectRatio, height, width, borderRadius: radius }}
        />
      </Host>
    );
  }
}
