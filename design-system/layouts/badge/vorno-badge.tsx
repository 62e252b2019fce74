import { Component, Element, forceUpdate, Host, Prop } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { cleanMarkup } from '../../foundation/markup/clean-markup';

/** A count, a word or a sign at the corner of something, or just a dot. */
@Component({ tag: 'vorno-badge', styleUrl: 'vorno-badge.css', shadow: true })
export class VornoBadge {
  @Element() private readonly host!: HTMLVornoBadgeElement;

  /** The markup of an icon element, in place of the label. */
  @Prop() readonly icon?: string;
  /** The colour. */
  @Prop() readonly intent:
    'critical' | 'banana' | 'blueberry' | 'chilli' | 'grape' | 'kiwi' | 'pumpkin' | 'radish' = 'critical';
  @Prop() readonly label?: string;
  @Prop() readonly size: 's' | 'm' = 'm';
  @Prop() readonly variant: 'default' | 'dot' = 'default';

  render() {
    const { icon, intent, size, variant } = this;
    return (
      <Host role="status">
        <span
          class={joinClassNames('badge', `badge--intent-${intent}`, `badge--size-${size}`, {
            'badge--dot': variant === 'dot',
            'badge--has-icon': icon,
          })}
        >
          {icon && <span class="badge__icon" innerHTML={cleanMarkup(icon, () => forceUpdate(this.host))} />}
          {typeof icon !== 'string' && (
            <span class="badge__label" dir="auto">
              {this.label}
            </span>
          )}
        </span>
      </Host>
    );
  }
}
