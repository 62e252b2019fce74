import { Component, Element, Event, type EventEmitter, Listen, Prop } from '@stencil/core';
import { focusInserted } from '../../foundation/dom/focus-inserted';
import { tellChange } from '../../foundation/dom/tell-change';
import { joinClassNames } from '../../foundation/join-class-names';
import { IconSize } from '../../foundation/viewport/icon-size';

/** Takes a term to search for, and tells it by Enter or when the field is left. Ctrl+K and Ctrl+/ lead to it. */
@Component({ tag: 'vorno-search', styleUrl: 'vorno-search.css', scoped: true })
export class VornoSearch {
  @Element() private readonly host!: HTMLVornoSearchElement;

  @Prop() readonly autoFocus?: boolean;
  @Prop() readonly clearButtonLabel: string = 'Clear search term';
  @Prop() readonly disabled?: boolean;
  @Prop() readonly inputId?: string;
  @Prop() readonly inputName?: string;
  /** Names the field without being seen. */
  @Prop() readonly label?: string;
  @Prop() readonly placeholder: string = 'Search …';
  /** What the field begins with. Set again, it takes the place of what was typed. */
  @Prop()
  get value(): string | undefined {
    return this.text;
  }
  set value(text: string | undefined) {
    this.text = text;
    if (this.input) {
      this.input.value = text ?? '';
    }
  }

  @Event() valueChange!: EventEmitter<string>;
  @Event() inputFocus!: EventEmitter<FocusEvent>;
  @Event() inputBlur!: EventEmitter<FocusEvent>;

  private text?: string;
  private input!: HTMLInputElement;
  private readonly iconSize = new IconSize(() => this.host.querySelector('vorno-icon-search'));

  connectedCallback() {
    this.iconSize.follow();
  }

  componentDidLoad() {
    this.iconSize.apply();
    focusInserted(this.input);
  }

  disconnectedCallback() {
    this.iconSize.release();
  }

  @Listen('keydown', { target: 'window' })
  onKeyDown(event: KeyboardEvent) {
    const isShortcut = ['KeyK', 'Slash'].includes(event.code) && (event.ctrlKey || event.metaKey);
    if (isShortcut && !event.defaultPrevented) {
      this.input.focus();
      // Browsers have a search of their own there. A field that can't be seen leaves the keys to them, or to another one.
      if (this.input.matches(':focus')) {
        event.preventDefault();
      }
    }
  }

  render() {
    return (
      <div class={joinClassNames('search', { 'search--disabled': this.disabled })}>
        <vorno-icon-search />
        <input
          aria-disabled={this.disabled ? 'true' : undefined}
          aria-label={this.label}
          autocomplete="off"
          autofocus={this.autoFocus}
          dir="auto"
          disabled={this.disabled}
          id={this.inputId}
          inputMode="search"
          name={this.inputName}
          onBlur={(event) => this.inputBlur.emit(event)}
          onChange={() => this.valueChange.emit(this.input.value)}
          onFocus={(event) => this.inputFocus.emit(event)}
          placeholder={this.placeholder || ' '}
          ref={(input) => (this.input = input ?? this.input)}
          type="search"
          // What a reset of the form brings back.
          defaultValue={this.value}
        />
        {!this.disabled && (
          <button aria-label={this.clearButtonLabel} onClick={this.clear} type="button">
            <vorno-icon-cancel />
          </button>
        )}
      </div>
    );
  }

  private readonly clear = () => {
    this.input.value = '';
    this.input.focus();
    tellChange(this.input);
  };
}
