import { Component, Element, forceUpdate, Prop } from '@stencil/core';
import { cleanMarkup } from '../../foundation/markup/clean-markup';

/**
 * Two who belong together, one partly behind the other.
 *
 * @slot - The two avatars, the one in front first.
 */
@Component({ tag: 'vorno-avatar-group', styleUrl: 'vorno-avatar-group.css', shadow: true })
export class VornoAvatarGroup {
  @Element() private readonly host!: HTMLVornoAvatarGroupElement;

  /** The markup of a badge. */
  @Prop() readonly badge?: string;

  componentDidRender() {
    this.host.shadowRoot?.querySelector('vorno-badge')?.setAttribute('size', 'm');
  }

  render() {
    return (
      <div class="group" role="group">
        <slot />
        {this.badge && (
          <span class="group__badge" innerHTML={cleanMarkup(this.badge, () => forceUpdate(this.host))} />
        )}
      </div>
    );
  }
}
