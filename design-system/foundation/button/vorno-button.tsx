import { Component, Element, forceUpdate, Prop } from '@stencil/core';
import { joinClassNames } from '../join-class-names';
import { cleanMarkup } from '../markup/clean-markup';
import { linkAddress } from '../markup/link-address';
import { IconSize } from '../viewport/icon-size';

/** A button, or with `href` a link that looks like one. Its clicks arrive at the element. */
@Component({ tag: 'vorno-button', styleUrl: 'vorno-button.css', scoped: true })
export class VornoButton {
  @Element() private readonly host!: HTMLVornoButtonElement;

  /** Has no effect on a link. */
  @Prop() readonly disabled: boolean = false;
  @Prop() readonly download?: string;
  /** The id of the form that the button belongs to, when it stands outside of it. */
  @Prop() readonly form?: string;
  /** Shows the icon alone; the label still names the button. */
  @Prop() readonly hideLabel: boolean = false;
  @Prop() readonly href?: string;
  /** The markup of an icon element: `<vorno-icon-arrow-back></vorno-icon-arrow-back>`. */
  @Prop() readonly icon?: string;
  @Prop() readonly iconPosition: 'start' | 'end' = 'start';
  @Prop() readonly intent: 'default' | 'primary' | 'critical' = 'default';
  @Prop() readonly label?: string;
  @Prop() readonly name?: string;
  /** Rounds the corners fully. */
  @Prop() readonly pill: boolean = false;
  @Prop() readonly size: 'm' | 'l' = 'm';
  @Prop() readonly target?: string;
  @Prop() readonly type: 'button' | 'submit' | 'reset' = 'button';
  @Prop() readonly value?: string;
  /** A `floating` button with the intent `default` shows its icon alone. */
  @Prop() readonly variant: 'ghost' | 'flat' | 'outline' | 'plain' | 'on-image' | 'floating' = 'ghost';
  @Prop() readonly vornoAriaDescribedby?: string;
  @Prop() readonly vornoAriaExpanded?: string;
  @Prop() readonly vornoAriaLabel?: string;

  private iconBox?: HTMLElement;
  private readonly iconSize = new IconSize(() => this.iconBox?.firstElementChild);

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
    const isIconOnly =
      (this.hideLabel && !!this.icon) || (this.variant === 'floating' && this.intent === 'default');
    const href = linkAddress(this.href);
    const attributes = {
      'aria-describedby': this.vornoAriaDescribedby,
      'aria-expanded': this.vornoAriaExpanded,
      'aria-label': this.vornoAriaLabel || (isIconOnly ? this.label : undefined),
      class: joinClassNames(
        'button',
        `button--icon-position-${this.iconPosition}`,
        `button--intent-${this.intent}`,
        `button--size-${this.size}`,
        `button--variant-${this.variant}`,
        { 'button--icon-only': isIconOnly, 'button--pill': this.pill },
      ),
    };
    const content = [
      this.icon && (
        <span
          class="button__icon"
          innerHTML={cleanMarkup(this.icon, () => forceUpdate(this.host))}
          ref={(box) => (this.iconBox = box)}
        />
      ),
      !isIconOnly && (
        <span class="button__label" dir="auto">
          {this.label}
        </span>
      ),
    ];

    return href ? (
      <a {...attributes} download={this.download} href={href} target={this.target}>
        {content}
      </a>
    ) : (
      <button
        {...attributes}
        aria-disabled={this.disabled ? 'true' : undefined}
        disabled={this.disabled}
        form={this.form}
        name={this.name}
        type={this.type}
        value={this.value}
      >
        {content}
      </button>
    );
  }
}
