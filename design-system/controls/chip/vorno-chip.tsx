import { Component, Element, forceUpdate, Prop } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { cleanMarkup } from '../../foundation/markup/clean-markup';
import { IconSize } from '../../foundation/viewport/icon-size';

/**
 * A short label with an icon or a face. Its caller handles the clicks.
 *
 * @slot avatar - Shown in place of the icon.
 */
@Component({ tag: 'vorno-chip', styleUrl: 'vorno-chip.css', shadow: true })
export class VornoChip {
  @Element() private readonly host!: HTMLVornoChipElement;

  /** The markup of an icon element. */
  @Prop() readonly icon?: string;
  @Prop() readonly intent: 'default' | 'critical' | 'success' = 'default';
  /** Makes it a button. */
  @Prop() readonly interactive: boolean = false;
  @Prop() readonly label?: string;
  @Prop() readonly variant: 'outline' | 'plain' = 'outline';

  private readonly iconSize = new IconSize(
    () => this.host.shadowRoot?.querySelector('.chip__icon')?.firstElementChild,
  );

  connectedCallback() {
    this.iconSize.follow();
  }

  componentDidRender() {
    this.iconSize.apply();
  }

  disconnectedCallback() {
    this.iconSize.release();
  }

  render() {
    const Box = this.interactive ? 'button' : 'span';
    const hasAvatar = !!this.host.querySelector('[slot="avatar"]');
    return (
      <Box
        class={joinClassNames('chip', `chip--intent-${this.intent}`, `chip--variant-${this.variant}`, {
          'chip--interactive': this.interactive,
        })}
        type={this.interactive ? 'button' : undefined}
      >
        <span class="chip__avatar" hidden={!hasAvatar}>
          <slot name="avatar" />
        </span>
        {this.icon && !hasAvatar && (
          <span class="chip__icon" innerHTML={cleanMarkup(this.icon, () => forceUpdate(this.host))} />
        )}
        <span class="chip__label" dir="auto">
          {this.label}
        </span>
      </Box>
    );
  }
}
