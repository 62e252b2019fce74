import { Component, Element, Event, type EventEmitter, Method, Prop, State } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { ModalLayer } from '../../foundation/layers/modal-layer';
import { takeEscape } from '../../foundation/layers/take-escape';

/**
 * A short question or message that has to be answered first.
 *
 * @slot - The message.
 */
@Component({
  tag: 'vorno-dialog',
  styleUrls: ['../../foundation/layers/modal-layer.css', 'vorno-dialog.css'],
  shadow: true,
})
export class VornoDialog {
  @Element() private readonly host!: HTMLVornoDialogElement;

  /** Lets the label name the dialog without being seen. */
  @Prop() readonly hideLabel?: boolean;
  /** Of the primary action. */
  @Prop() readonly intent: 'primary' | 'critical' = 'primary';
  @Prop() readonly label?: string;
  @Prop() readonly primaryActionLabel?: string;
  @Prop() readonly secondaryActionLabel?: string;

  @State() private closing = false;

  @Event() primaryAction!: EventEmitter<MouseEvent>;
  @Event() secondaryAction!: EventEmitter<MouseEvent>;

  private container!: HTMLElement;
  private box!: HTMLElement;
  private readonly layer = new ModalLayer(() => this.container, {
    focusFirst: () => this.host.shadowRoot?.querySelector<HTMLElement>('vorno-button button'),
    onFade: (isFading) => (this.closing = isFading),
  });

  /** The actions may have come in the moment that it opened. */
  async componentDidRender() {
    const action = this.host.shadowRoot?.querySelector('vorno-button');
    await action?.componentOnReady();
    if (!this.closing && this.host.shadowRoot?.activeElement === this.container) {
      // One goes on reading where one is.
      action?.querySelector('button')?.focus({ preventScroll: true });
    }
  }

  disconnectedCallback() {
    this.layer.hide();
  }

  @Method()
  async open(): Promise<void> {
    const isShown = this.container.matches(':popover-open');
    this.layer.open();
    if (!isShown) {
      // One reads the question first, also where the focus has made it scroll to its buttons.
      this.box.scrollTop = 0;
    }
  }

  @Method()
  async close(): Promise<void> {
    this.layer.close();
  }

  render() {
    const { label, hideLabel, intent } = this;
    return (
      <div
        aria-describedby="content"
        aria-hidden="true"
        aria-label={hideLabel ? label : undefined}
        aria-labelledby={hideLabel ? undefined : 'label'}
        aria-modal="true"
        class={joinClassNames('modal-layer', 'dialog', {
          'dialog--closing': this.closing,
          'modal-layer--closing': this.closing,
        })}
        onKeyDown={this.onKeyDown}
        ref={(container) => (this.container = container ?? this.container)}
        role="alertdialog"
        tabindex={-1}
      >
        <div class="modal-layer__veil" onClick={() => void this.close()} />
        <div
          class="modal-layer__box dialog__body"
          part="dialog__body"
          ref={(box) => (this.box = box ?? this.box)}
          role="document"
        >
          {!hideLabel && (
            <h2 dir="auto" id="label" part="dialog__heading">
              {label}
            </h2>
          )}
          <div class="dialog__content" dir="auto" id="content" part="dialog__content">
            <slot />
          </div>
          <vorno-button-group stretch wrap>
            {this.secondaryActionLabel && (
              <vorno-button
                label={this.secondaryActionLabel}
                onClick={(event) => this.answer(this.secondaryAction, event)}
              />
            )}
            {this.primaryActionLabel && (
              <vorno-button
                intent={intent}
                label={this.primaryActionLabel}
                onClick={(event) => this.answer(this.primaryAction, event)}
                variant={intent === 'critical' ? 'ghost' : 'flat'}
              />
            )}
          </vorno-button-group>
        </div>
      </div>
    );
  }

  private readonly onKeyDown = (event: KeyboardEvent) => {
    if (takeEscape(event)) {
      void this.close();
    }
  };

  private answer(action: EventEmitter<MouseEvent>, event: MouseEvent) {
    action.emit(event);
    void this.close();
  }
}
