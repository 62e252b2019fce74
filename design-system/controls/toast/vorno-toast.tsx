import { Component, Element, Event, type EventEmitter, forceUpdate, Prop, Watch } from '@stencil/core';
import { cleanMarkup } from '../../foundation/markup/clean-markup';
import { IconSize } from '../../foundation/viewport/icon-size';

/** A short message that goes by itself or when it is dismissed: it only says so, a toast provider takes it away. */
@Component({ tag: 'vorno-toast', styleUrl: 'vorno-toast.css', shadow: true })
export class VornoToast {
  @Element() private readonly host!: HTMLVornoToastElement;

  /** Names the button that has no text. */
  @Prop() readonly accessibleDismissLabel: string = 'Dismiss';
  @Prop() readonly content?: string;
  /** Stands on the button in place of its icon. */
  @Prop() readonly dismissLabel?: string;
  /** In milliseconds, after which it goes by itself. */
  @Prop() readonly duration?: number;
  /** The markup of an icon element. */
  @Prop() readonly icon?: string;
  @Prop() readonly intent: 'default' | 'critical' | 'success' = 'default';
  @Prop() readonly toastId?: string;

  /** With the id of the toast. */
  @Event() dismiss!: EventEmitter<string | undefined>;

  private timer?: ReturnType<typeof setTimeout>;
  private readonly iconSize = new IconSize(() =>
    ['.toast__icon', 'button'].map((box) => this.host.shadowRoot?.querySelector(box)?.firstElementChild),
  );

  connectedCallback() {
    this.iconSize.follow();
    this.countDown();
  }

  componentDidRender() {
    this.iconSize.apply();
  }

  disconnectedCallback() {
    clearTimeout(this.timer);
    this.iconSize.release();
  }

  @Watch('duration')
  countDown() {
    clearTimeout(this.timer);
    if (typeof this.duration === 'number') {
      this.timer = setTimeout(() => this.dismiss.emit(this.toastId), this.duration);
    }
  }

  render() {
    return (
      <div class={`toast toast--intent-${this.intent}`}>
        {this.icon && (
          <span
            class="toast__icon"
            innerHTML={cleanMarkup(this.icon, () => forceUpdate(this.host))}
            part="toast__icon"
          />
        )}
        <span class="toast__content" dir="auto" part="toast__content">
          {this.content}
        </span>
        <button
          aria-label={this.dismissLabel || this.accessibleDismissLabel}
          onClick={() => this.dismiss.emit(this.toastId)}
          type="button"
        >
          {this.dismissLabel || <vorno-icon-close />}
        </button>
      </div>
    );
  }
}
