import { Component, Element, Event, type EventEmitter, Prop } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { IconSize } from '../../foundation/viewport/icon-size';

/** A strip with a message, in the flow of the page. It stays until its caller takes it away. */
@Component({ tag: 'vorno-banner', styleUrl: 'vorno-banner.css', shadow: true })
export class VornoBanner {
  @Element() private readonly host!: HTMLVornoBannerElement;

  /** Offers an action. */
  @Prop() readonly actionLabel?: string;
  /** The message. */
  @Prop() readonly content?: string;
  @Prop() readonly dismissable: boolean = false;
  @Prop() readonly dismissLabel: string = 'Dismiss';
  /** An `alert` is read out at once, a `status` when there is time. */
  @Prop() readonly importance: 'status' | 'alert' = 'status';
  @Prop() readonly intent: 'default' | 'critical' | 'success' | 'warning' | 'info' = 'default';
  /** Where the intent has one, and there is room. */
  @Prop() readonly showIcon: boolean = false;
  @Prop() readonly size: 'm' | 's' = 'm';

  @Event() action!: EventEmitter<MouseEvent>;
  @Event() dismiss!: EventEmitter<MouseEvent>;

  private readonly iconSize = new IconSize(() =>
    ['.banner__icon', '.banner__dismiss'].map(
      (box) => this.host.shadowRoot?.querySelector(box)?.firstElementChild,
    ),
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
    const icon = this.showIcon && ICONS[this.intent];
    return (
      <div
        aria-describedby="content"
        class={joinClassNames('banner', `banner--intent-${this.intent}`, `banner--size-${this.size}`)}
        role={this.importance}
        tabindex={0}
      >
        {icon && (
          <span aria-hidden="true" class="banner__icon">
            {icon()}
          </span>
        )}
        <span class="banner__content" dir="auto" id="content" part="banner__content">
          {this.content}
        </span>
        {(this.actionLabel || this.dismissable) && (
          <span class="banner__controls">
            {this.actionLabel && (
              <button
                class="banner__action"
                onClick={(event) => this.action.emit(event)}
                part="banner__action-button"
                type="button"
              >
                {this.actionLabel}
              </button>
            )}
            {this.dismissable && (
              <button
                aria-label={this.dismissLabel}
                class="banner__dismiss"
                onClick={(event) => this.dismiss.emit(event)}
                part="banner__dismiss-button"
                type="button"
              >
                <vorno-icon-close />
              </button>
            )}
          </span>
        )}
      </div>
    );
  }
}

const ICONS = {
  default: undefined,
  critical: () => <vorno-icon-error />,
  success: () => <vorno-icon-check-circle />,
  warning: () => <vorno-icon-warning />,
  info: () => <vorno-icon-info />,
};
