import { Component, Element, Host, Listen, Prop, State, Watch } from '@stencil/core';
import { holdContent } from '../../foundation/dom/content-place';
import { joinClassNames } from '../../foundation/join-class-names';
import { uniqueId } from '../../foundation/unique-id';

/** What the frame needs of its field. It sets the rest as attributes: `disabled`, `inline`, `invalid`, `label`. */
interface Field extends HTMLElement {
  value?: unknown;
}

/**
 * The frame of a field: its box with a label that makes room for the value, and what there is to say below.
 *
 * @slot - One text input, select, autocomplete or date input.
 */
@Component({ tag: 'vorno-form-control', styleUrl: 'vorno-form-control.css', scoped: true })
export class VornoFormControl {
  @Element() private readonly host!: HTMLVornoFormControlElement;

  /** Gives way to an error message. */
  @Prop() readonly description?: string;
  @Prop() readonly disabled?: boolean;
  @Prop() readonly errorMessage?: string;
  /** A low box whose label is seen only while it is empty. */
  @Prop() readonly inline?: boolean;
  @Prop() readonly invalid?: boolean;
  @Prop() readonly label?: string;

  @State() private field?: Field;
  @State() private hasFocus = false;
  @State() private hasValue = false;

  private readonly holdContent = holdContent(this.host);
  private readonly labelId = uniqueId('form-control-label');
  private readonly descriptionId = uniqueId('form-control-description');
  /** Pages may put another field into the frame. */
  private readonly observer = new MutationObserver(() => this.takeField());

  connectedCallback() {
    this.observer.observe(this.host, { childList: true, subtree: true });
  }

  componentWillLoad() {
    this.takeField();
  }

  disconnectedCallback() {
    this.observer.disconnect();
  }

  @Watch('description')
  linkDescription() {
    if (this.description) {
      this.field?.setAttribute('vorno-aria-describedby', this.descriptionId);
    }
  }

  /** A field that is disabled by its own markup stays so. */
  @Watch('disabled')
  @Watch('inline')
  @Watch('invalid')
  handDown(isOn: boolean | undefined, wasOn: boolean | undefined, name: string) {
    if (isOn) {
      this.field?.setAttribute(name, 'true');
    } else if (wasOn) {
      this.field?.removeAttribute(name);
    }
  }

  @Watch('label')
  handDownLabel() {
    if (this.label !== undefined) {
      this.field?.setAttribute('label', this.label);
    }
  }

  @Listen('valueChange')
  readValue() {
    const value = this.field?.value;
    this.hasValue = Array.isArray(value) ? value.length > 0 : !!value;
  }

  @Listen('focusin')
  onFocusIn() {
    this.hasFocus = true;
  }

  @Listen('focusout')
  onFocusOut() {
    this.hasFocus = false;
  }

  @Listen('click', { target: 'window' })
  onWindowClick(event: MouseEvent) {
    if (this.hasFocus && !event.composedPath().includes(this.host)) {
      this.hasFocus = false;
    }
  }

  private takeField() {
    const field = this.host.children[0] as Field | undefined;
    if (field !== this.field) {
      this.field = field;
      this.linkDescription();
      for (const name of ['disabled', 'inline', 'invalid'] as const) {
        this.handDown(this[name], false, name);
      }
      this.handDownLabel();
      this.readValue();
      // The buttons within the box are no part of the field's name.
      this.field?.setAttribute('vorno-aria-labelledby', this.labelId);
    }
  }

  render() {
    return (
      <Host>
        <div
          class={joinClassNames('form-control', {
            'form-control--disabled': this.disabled,
            'form-control--has-focus': this.hasFocus,
            'form-control--has-value': this.hasValue,
            'form-control--inline': this.inline,
            'form-control--invalid': this.invalid,
            'form-control--is-select': this.field?.localName === 'vorno-select',
          })}
          role="group"
        >
          <label class="form-control__box">
            <span class="form-control__label" id={this.labelId}>
              <bdi>{this.label}</bdi>
            </span>
            <span class="form-control__field" ref={this.holdContent} />
          </label>
          {this.description && !this.errorMessage && (
            <span class="form-control__description" id={this.descriptionId}>
              <bdi>{this.description}</bdi>
            </span>
          )}
          {this.errorMessage && (
            <span aria-live="polite" class="form-control__error" id={this.descriptionId}>
              <vorno-inline-error message={this.errorMessage} size="s" />
            </span>
          )}
        </div>
      </Host>
    );
  }
}
