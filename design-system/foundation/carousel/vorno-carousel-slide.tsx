import { Component, Element, Host, Prop, State } from '@stencil/core';
import { joinClassNames } from '../join-class-names';

/** One part of a `vorno-carousel`. The Tab key stops at the slide itself only when there is no link in it. */
@Component({ tag: 'vorno-carousel-slide', styleUrl: 'vorno-carousel-slide.css', shadow: true })
export class VornoCarouselSlide {
  @Element() private readonly host!: HTMLVornoCarouselSlideElement;

  @Prop() readonly label?: string;
  /** Any CSS height. */
  @Prop() readonly minHeight?: string;
  /** Any CSS width. */
  @Prop() readonly width: string = '15.5rem';

  @State() private hasLink = false;

  private readonly onContentChange = () => {
    const candidates = this.host.querySelectorAll<HTMLAnchorElement | HTMLVornoCardElement>('a, vorno-card');
    this.hasLink = [...candidates].some(({ href }) => href);
  };

  render() {
    return (
      <Host
        aria-label={this.label}
        aria-roledescription="slide"
        class={joinClassNames('carousel-slide', { 'carousel-slide--has-min-height': this.minHeight })}
        role="group"
        style={{ flexBasis: this.width, minHeight: this.minHeight }}
        tabindex={this.hasLink ? undefined : 0}
      >
        <slot onSlotchange={this.onContentChange} />
      </Host>
    );
  }
}
