import { Component, Element, Event, type EventEmitter, Host, Prop } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { linkAddress } from '../../foundation/markup/link-address';
import { IconSize, slottedIcons } from '../../foundation/viewport/icon-size';

/**
 * One thing of a list: a button, a link or, when it is selectable, a check box.
 *
 * @slot media - An icon or an avatar before the label.
 */
@Component({
  tag: 'vorno-resource-list-item',
  styleUrls: ['resource-list-row.css', 'vorno-resource-list-item.css'],
  shadow: { delegatesFocus: true },
})
export class VornoResourceListItem {
  @Element() private readonly host!: HTMLVornoResourceListItemElement;

  @Prop({ mutable: true }) checked = false;
  @Prop() readonly description?: string;
  /** Has no effect on a link. */
  @Prop({ reflect: true }) readonly disabled?: boolean;
  @Prop() readonly hideDivider?: boolean;
  @Prop({ reflect: true }) readonly href?: string;
  @Prop() readonly label?: string;
  /** Adds a menu button with this id, for a popover to open from. */
  @Prop() readonly menuTriggerId?: string;
  @Prop() readonly menuTriggerLabel: string = 'Options';
  /** A short text at the end, in place of the menu button. Selectable items have neither. */
  @Prop() readonly meta?: string;
  @Prop({ reflect: true }) readonly selectable?: boolean;
  /** For whoever reads it back. */
  @Prop() readonly value?: string;

  /** A selectable item was checked or unchecked. */
  @Event() valueChange!: EventEmitter<boolean>;

  private hasMedia = false;
  private readonly iconSize = new IconSize(() => slottedIcons(this.host, 'media'));

  connectedCallback() {
    this.iconSize.follow();
  }

  componentWillLoad() {
    this.hasMedia = !!this.host.querySelector('[slot="media"]');
  }

  disconnectedCallback() {
    this.iconSize.release();
  }

  render() {
    return (
      <Host role="row">
        <div
          class={joinClassNames('row', 'resource-list-item', {
            'resource-list-item--hide-divider': this.hideDivider,
          })}
          role="gridcell"
        >
          {this.content()}
          {this.selectable ? this.checkMark() : this.end()}
        </div>
      </Host>
    );
  }

  private content() {
    const href = this.selectable ? undefined : linkAddress(this.href);
    const attributes = {
      'aria-labelledby': 'label',
      class: 'resource-list-item__content',
      part: 'resource-list-item__content',
      tabindex: 0,
    };
    const content = [
      this.hasMedia && (
        <span class="resource-list-item__media">
          <slot name="media" onSlotchange={this.iconSize.apply} />
        </span>
      ),
      <span class="row__texts">
        <span class="row__label" dir="auto" id="label">
          {this.label}
        </span>
        {this.description && (
          <span class="row__description" dir="auto">
            {this.description}
          </span>
        )}
      </span>,
    ];
    return href ? (
      <a {...attributes} href={href}>
        {content}
      </a>
    ) : (
      <button
        {...attributes}
        aria-checked={this.selectable ? `${this.checked}` : undefined}
        aria-disabled={this.isDisabled() ? 'true' : undefined}
        disabled={this.isDisabled()}
        onClick={this.selectable ? this.toggle : undefined}
        role={this.selectable ? 'checkbox' : undefined}
        type="button"
      >
        {content}
      </button>
    );
  }

  private checkMark() {
    return (
      <span
        aria-hidden="true"
        class={joinClassNames('resource-list-item__check', {
          'resource-list-item__check--checked': this.checked,
        })}
      >
        {this.checked && <vorno-icon-check-strong />}
      </span>
    );
  }

  private end() {
    if (this.meta) {
      return (
        <span class="row__end resource-list-item__meta">
          <bdi>{this.meta}</bdi>
        </span>
      );
    }
    return (
      this.menuTriggerId && (
        <span class="row__end resource-list-item__menu">
          <vorno-button
            aria-disabled={this.isDisabled() ? 'true' : undefined}
            disabled={this.isDisabled()}
            hideLabel
            icon="<vorno-icon-more-horizontal></vorno-icon-more-horizontal>"
            id={this.menuTriggerId}
            intent="primary"
            label={this.menuTriggerLabel}
            onClick={(event) => this.isDisabled() && event.stopPropagation()}
          />
        </span>
      )
    );
  }

  private isDisabled() {
    return !!this.disabled && !this.href;
  }

  private readonly toggle = () => {
    this.checked = !this.checked;
    this.valueChange.emit(this.checked);
  };
}
