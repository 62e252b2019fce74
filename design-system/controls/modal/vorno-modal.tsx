import { Component, Element, Event, type EventEmitter, Listen, Method, Prop, State } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { ModalLayer } from '../../foundation/layers/modal-layer';
import { takeEscape } from '../../foundation/layers/take-escape';

/**
 * A page of its own over the page: a box, on phones the whole screen. Its actions leave the closing to its caller.
 *
 * @slot - The content, which scrolls.
 * @slot custom-header - Above the heading.
 */
@Component({
  tag: 'vorno-modal',
  styleUrls: ['../../foundation/layers/modal-layer.css', 'vorno-modal.css'],
  shadow: true,
})
export class VornoModal {
  @Element() private readonly host!: HTMLVornoModalElement;

  @Prop() readonly closeButtonLabel: string = 'Close modal';
  @Prop() readonly hideCloseButton?: boolean;
  /** Lets the label name the box without being seen. */
  @Prop() readonly hideLabel?: boolean;
  @Prop() readonly label?: string;
  /** Any CSS length. */
  @Prop() readonly maxWidth?: string;
  /** Keeps the content away from the edges. */
  @Prop() readonly padded: boolean = true;
  @Prop() readonly primaryActionLabel?: string;
  @Prop() readonly secondaryActionLabel?: string;

  @State() private closing = false;
  @State() private hasCustomHeader = false;
  @State() private scrollable = false;
  @State() private scrolled = false;
  @State() private scrolledDown = false;

  @Event() modalOpen!: EventEmitter<void>;
  @Event() modalClose!: EventEmitter<void>;
  @Event() primaryAction!: EventEmitter<MouseEvent>;
  @Event() secondaryAction!: EventEmitter<MouseEvent>;

  private container!: HTMLElement;
  private content?: HTMLElement;
  private readonly layer = new ModalLayer(() => this.container, {
    locksScrolling: true,
    onFade: (isFading) => (this.closing = isFading),
  });

  componentDidLoad() {
    this.measure();
  }

  disconnectedCallback() {
    this.layer.hide();
  }

  @Method()
  async open(): Promise<void> {
    this.layer.open();
    this.modalOpen.emit();
    this.measure();
  }

  @Method()
  async close(): Promise<void> {
    this.layer.close(() => this.modalClose.emit());
  }

  /** Where the content has a line that parts it from heading and actions. */
  @Listen('resize', { target: 'window' })
  measure() {
    if (!this.content) {
      return;
    }
    const { scrollTop, offsetHeight, scrollHeight } = this.content;
    this.scrolled = scrollTop > 0;
    this.scrolledDown = Math.ceil(scrollTop + offsetHeight) >= scrollHeight;
    this.scrollable = scrollHeight > offsetHeight;
  }

  render() {
    return (
      <section
        aria-hidden="true"
        aria-label={this.label}
        aria-modal="true"
        class={joinClassNames('modal-layer', 'modal', {
          'modal--closing': this.closing,
          'modal--has-custom-header': this.hasCustomHeader,
          'modal--padded': this.padded,
          'modal--scrollable': this.scrollable,
          'modal--scrolled': this.scrolled,
          'modal--scrolled-down': this.scrolledDown,
          'modal-layer--closing': this.closing,
        })}
        id="modal"
        onKeyDown={this.onKeyDown}
        ref={(container) => (this.container = container ?? this.container)}
        role="dialog"
        tabindex={-1}
      >
        <div class="modal-layer__veil" onClick={() => void this.close()} />
        <div class="modal-layer__box modal__box" role="document" style={{ maxWidth: this.maxWidth }}>
          {!this.hideCloseButton && (
            <vorno-button
              class="modal__close"
              hideLabel
              icon="<vorno-icon-close></vorno-icon-close>"
              label={this.closeButtonLabel}
              onClick={() => void this.close()}
            />
          )}
          <header class="modal__custom-header">
            <slot name="custom-header" onSlotchange={this.onHeaderChange} />
          </header>
          {!this.hideLabel && (
            <header class="modal__heading">
              <vorno-heading as="h2" level={3} text={this.label} truncate />
            </header>
          )}
          <div
            class="modal__content"
            onScroll={() => this.measure()}
            ref={(content) => (this.content = content ?? this.content)}
            tabindex={this.scrollable ? 0 : undefined}
          >
            <slot />
          </div>
          {(this.primaryActionLabel || this.secondaryActionLabel) && (
            <footer>
              <vorno-button-group wrap>
                {this.secondaryActionLabel && (
                  <vorno-button
                    label={this.secondaryActionLabel}
                    onClick={(event) => this.secondaryAction.emit(event)}
                  />
                )}
                {this.primaryActionLabel && (
                  <vorno-button
                    intent="primary"
                    label={this.primaryActionLabel}
                    onClick={(event) => this.primaryAction.emit(event)}
                    variant="flat"
                  />
                )}
              </vorno-button-group>
            </footer>
          )}
        </div>
      </section>
    );
  }

  private readonly onHeaderChange = () => {
    this.hasCustomHeader = !!this.host.querySelector(':scope > [slot="custom-header"]');
  };

  private readonly onKeyDown = (event: KeyboardEvent) => {
    if (takeEscape(event)) {
      void this.close();
    }
  };
}
