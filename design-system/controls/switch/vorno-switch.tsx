import { Component, Element, Event, type EventEmitter, Listen, Prop, Watch } from '@stencil/core';
import { firstValue } from '../../foundation/dom/first-values';
import { FormPart } from '../../foundation/dom/form-part';
import { joinClassNames } from '../../foundation/join-class-names';
import { isOn } from '../choice/is-on';
import { showChoice } from '../choice/show-choice';

/** In pixels: a hand that clicks is not quite still. */
const LEAST_DRAG = 3;

/** Turns something on or off at once: by a click, by keys or by dragging its thumb. */
@Component({ tag: 'vorno-switch', styleUrl: 'vorno-switch.css', scoped: true })
export class VornoSwitch {
  @Element() private readonly host!: HTMLVornoSwitchElement;

  @Prop({ mutable: true }) checked = false;
  @Prop() readonly disabled: boolean = false;
  @Prop() readonly inputId?: string;
  @Prop() readonly inputName?: string;
  @Prop() readonly label?: string;
  /** Anything but `m` is small. */
  @Prop() readonly size: string = 'm';
  @Prop() readonly value?: string;

  @Event() valueChange!: EventEmitter<boolean>;

  private readonly formPart = new FormPart(() => (this.checked = isOn(firstValue(this.host, 'checked'))));
  private control!: HTMLElement;
  private thumb!: HTMLElement;
  private isDragging = false;
  private dragStart = 0;
  private wasDragged = false;

  connectedCallback() {
    this.formPart.follow(this.host);
  }

  disconnectedCallback() {
    this.formPart.release();
  }

  @Watch('checked')
  showChecked() {
    showChoice(this.checked)(this.host.querySelector('input'));
  }

  /** Wherever the pointer has gone. */
  @Listen('pointerup', { target: 'window' })
  @Listen('pointercancel', { target: 'window' })
  endDrag() {
    if (!this.isDragging) {
      return;
    }
    if (this.wasDragged && this.isEnabled()) {
      const center = this.thumb.offsetLeft + this.thumb.offsetWidth / 2;
      this.set(center > this.control.clientWidth / 2);
    }
    this.thumb.style.left = '';
    this.thumb.style.transition = '';
    this.isDragging = false;
    // The click that follows a drag has still to be told from others.
    setTimeout(() => (this.wasDragged = false));
  }

  render() {
    return (
      <label
        class={joinClassNames(
          'switch',
          `switch--size-${this.size}`,
          `switch--${this.checked ? 'on' : 'off'}`,
          { 'switch--disabled': this.disabled },
        )}
        htmlFor={this.inputId}
      >
        <span
          class="switch__control"
          onPointerDown={this.beginDrag}
          onPointerMove={this.drag}
          ref={(control) => (this.control = control ?? this.control)}
        >
          <vorno-visually-hidden>
            <input
              aria-checked={`${this.checked}`}
              disabled={this.disabled}
              id={this.inputId}
              name={this.inputName}
              onChange={this.onChange}
              ref={showChoice(this.checked)}
              role="switch"
              type="checkbox"
              value={this.value}
            />
          </vorno-visually-hidden>
          <span
            aria-hidden="true"
            class="switch__thumb"
            ref={(thumb) => (this.thumb = thumb ?? this.thumb)}
          />
        </span>
        {this.label && (
          <span class="switch__label" dir="auto">
            {this.label}
          </span>
        )}
      </label>
    );
  }

  private readonly beginDrag = ({ clientX }: PointerEvent) => {
    if (this.isEnabled()) {
      this.isDragging = true;
      this.dragStart = clientX;
      this.thumb.style.transition = 'none';
    }
  };

  private readonly drag = ({ clientX }: PointerEvent) => {
    if (this.isDragging && (this.wasDragged || Math.abs(clientX - this.dragStart) >= LEAST_DRAG)) {
      this.wasDragged = true;
      const { offsetWidth } = this.thumb;
      const left = clientX - this.control.getBoundingClientRect().left - offsetWidth / 2;
      const most = this.control.clientWidth - offsetWidth;
      this.thumb.style.left = `${Math.round(Math.min(Math.max(left, 0), most))}px`;
    }
  };

  private readonly onChange = ({ target }: Event) => {
    if (this.isDragging || this.wasDragged) {
      this.wasDragged = false;
      showChoice(this.checked)(target as HTMLInputElement);
    } else {
      this.set(!this.checked);
    }
  };

  /** Its whole `fieldset` may be disabled. */
  private isEnabled() {
    return this.control.querySelector('input')!.matches(':enabled');
  }

  private set(isOn: boolean) {
    if (isOn !== this.checked) {
      this.checked = isOn;
      this.valueChange.emit(isOn);
    }
  }
}
