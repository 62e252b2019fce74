import { Component, Host, Prop } from '@stencil/core';
import { joinClassNames } from '../join-class-names';

/** One part of a `vorno-carousel`. */
@Component({ tag: 'vorno-carousel-slide', styleUrl: 'vorno-carousel-slide.css', shadow: true })
export class VornoCarouselSlide {
  @Prop() readonly label?: string;
  /** Any CSS height. */
  @Prop() readonly minHeight?: string;
  /** Any CSS width. */
  @Prop() readonly width: string = '15.5rem';

  render() {
    return (
      <Host
        aria-label={this.label}
        aria-roledescription="slide"
        class={joinClassNames('carousel-slide', { 'carousel-slide--has-min-height': this.minHeight })}
        role="group"
        style={{ flexBasis: this.width, minHeight: this.minHeight }}
        tabindex="0"
      >
        <slot />
      </Host>
    );
  }
}
