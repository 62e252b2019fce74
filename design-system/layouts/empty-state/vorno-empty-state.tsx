import { Component, Prop } from '@stencil/core';

/**
 * What stands where there is nothing to show.
 *
 * @slot - Why, and what one can do.
 */
@Component({ tag: 'vorno-empty-state', styleUrl: 'vorno-empty-state.css', shadow: true })
export class VornoEmptyState {
  @Prop() readonly heading?: string;
  /** The address of a picture. */
  @Prop() readonly illustration?: string;

  render() {
    return (
      <div class="empty-state">
        {this.illustration && <img alt="" src={this.illustration} />}
        <vorno-stack align="center" spacing="8">
          {this.heading && <vorno-heading align="center" as="p" text={this.heading} />}
          <vorno-text align="center" color="subdued">
            <slot />
          </vorno-text>
        </vorno-stack>
      </div>
    );
  }
}
