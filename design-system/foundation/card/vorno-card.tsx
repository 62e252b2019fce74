import { Component, Element, Host, Prop, State } from '@stencil/core';
import { joinClassNames } from '../join-class-names';
import { linkAddress } from '../markup/link-address';

/**
 * A surface with an optional picture on top. With `href` it is a link; `interactive` alone only makes it look
 * like something to press, and its caller handles the clicks.
 *
 * @slot image - The picture at the top.
 * @slot content - Everything else.
 */
@Component({ tag: 'vorno-card', styleUrl: 'vorno-card.css', shadow: true })
export class VornoCard {
  @Element() private readonly host!: HTMLVornoCardElement;

  /** The tag of the card's box when it is no link. */
  @Prop() readonly as: string = 'div';
  /** The name of a radius token (`xs`, `sm`, `base`, `l`, `xl`) or any CSS length. */
  @Prop() readonly borderRadius: string = 'base';
  /** Gives the card a shadow in place of its border. */
  @Prop() readonly elevated: boolean = false;
  /** Any CSS height. */
  @Prop() readonly height?: string;
  @Prop() readonly highlighted: boolean = false;
  @Prop() readonly href?: string;
  /** Any CSS aspect ratio, such as `16/9`. */
  @Prop() readonly imageAspectRatio?: string;
  @Prop() readonly interactive: boolean = false;
  /** Where the content stands in a card that is higher than it. */
  @Prop() readonly justifyContent: 'start' | 'center' | 'end' = 'start';
  @Prop() readonly linkTarget?: string;
  @Prop() readonly vornoAriaLabel?: string;

  @State() private hasImage = false;

  /** Looks at the card, not at the slot: when the box becomes a link, the slot it leaves behind reports last. */
  private readonly onImageChange = () => {
    this.hasImage = !!this.host.querySelector(':scope > [slot="image"]');
  };

  render() {
    const href = linkAddress(this.href);
    const Box = href ? 'a' : this.as;
    return (
      <Host style={{ height: this.height }}>
        <Box
          aria-label={this.vornoAriaLabel}
          class={joinClassNames('card', `card--justify-content-${this.justifyContent}`, {
            'card--elevated': this.elevated,
            'card--has-image': this.hasImage,
            'card--highlighted': this.highlighted,
            'card--interactive': this.interactive || href,
          })}
          style={{ borderRadius: this.cornerRadius(), height: this.height }}
          {...(href && {
            href,
            target: this.linkTarget,
            rel: this.linkTarget === '_blank' ? 'noreferrer' : undefined,
          })}
        >
          <div class="card__image" style={{ aspectRatio: this.imageAspectRatio }}>
            <slot name="image" onSlotchange={this.onImageChange} />
          </div>
          <div class="card__body">
            <div class="card__content">
              <slot name="content" />
            </div>
          </div>
        </Box>
      </Host>
    );
  }

  private cornerRadius() {
    const isToken = ['xs', 'sm', 'base', 'l', 'xl'].includes(this.borderRadius);
    return isToken ? `var(--s-border-radius-${this.borderRadius})` : this.borderRadius;
  }
}
