import { flip, offset, size } from '@floating-ui/dom';
import {
  Component,
  Element,
  Event,
  type EventEmitter,
  Listen,
  Method,
  Prop,
  State,
  Watch,
} from '@stencil/core';
import { firstValue } from '../../foundation/dom/first-values';
import { FormPart } from '../../foundation/dom/form-part';
import { tellChange } from '../../foundation/dom/tell-change';
import { joinClassNames } from '../../foundation/join-class-names';
import { FloatingLayer } from '../../foundation/layers/floating-layer';
import { layerInput } from '../../foundation/layers/layer-input';
import { takeEscape } from '../../foundation/layers/take-escape';
import { uniqueId } from '../../foundation/unique-id';
import { remInPixels } from '../../foundation/viewport/rem-in-pixels';
import { type AutocompleteSuggestion, type GenerateSuggestions } from './autocomplete-suggestion';

const TYPING_PAUSE = 250;

/** Of the menu, in pixels: with less room below the field it lies above. */
const LEAST_HEIGHT = 120;

/** A text field that offers suggestions for what is being typed. Stands in a form control. */
@Component({ tag: 'vorno-autocomplete', styleUrl: 'vorno-autocomplete.css', scoped: true })
export class VornoAutocomplete {
  @Element() private readonly host!: HTMLVornoAutocompleteElement;

  @Prop() readonly autoSelect?: boolean;
  @Prop() readonly clearable: boolean = true;
  @Prop() readonly clearButtonLabel: string = 'Clear input';
  @Prop() readonly disabled?: boolean;
  /** Finds the suggestions for a text. */
  @Prop() readonly generateSuggestions: GenerateSuggestions = () => Promise.resolve([]);
  @Prop() readonly inline?: boolean;
  @Prop() readonly inputName?: string;
  @Prop() readonly invalid?: boolean;
  @Prop() readonly maxLength?: number;
  /** Names the list of suggestions. */
  @Prop() readonly menuLabel: string = 'Suggestions';
  @Prop() readonly mode?: string;
  @Prop() readonly required?: boolean;
  @Prop() readonly spellCheck?: boolean;
  @Prop({ mutable: true }) value?: string;
  @Prop() readonly vornoAriaDescribedby?: string;
  @Prop() readonly vornoAriaLabelledby?: string;

  @State() private active = false;
  @State() private loading = false;
  @State() private suggestions: readonly AutocompleteSuggestion[] = [];
  @State() private position?: { x: number; y: number };

  @Event() valueChange!: EventEmitter<string>;

  private readonly formPart = new FormPart(() => {
    this.forgetTyped();
    this.value = firstValue(this.host, 'value') as string | undefined;
    // The text input, too, goes back to its own markup.
    this.field?.setAttribute('value', this.value ?? '');
    // It may have done so already.
    const input = this.field?.querySelector('input');
    if (input) {
      input.defaultValue = this.value ?? '';
    }
  });
  private readonly fieldId = uniqueId('autocomplete');
  private readonly listId = `${this.fieldId}-suggestions`;
  private field!: HTMLVornoTextInputElement;
  private menu!: HTMLElement;
  private layer?: FloatingLayer;
  private typing?: ReturnType<typeof setTimeout>;
  /** Not told yet. */
  private typed?: string;
  private asked = 0;

  connectedCallback() {
    this.formPart.follow(this.host);
  }

  componentDidLoad() {
    this.menu.popover = 'manual';
    this.layer = new FloatingLayer(
      this.menu,
      () => ({
        placement: 'bottom-start',
        middleware: [
          offset(({ placement }) => ({
            // Above the field is its label.
            mainAxis: (placement === 'bottom-start' ? 1 : 2.25) * remInPixels(),
            // The menu stands out on each side of the field, to the edges of the frame.
            crossAxis: -remInPixels(),
          })),
          size({ apply: this.fitHeight }),
          flip({ crossAxis: false }),
        ],
      }),
      (place) => (this.position = place),
    );
  }

  componentDidRender() {
    const isShown = this.active && (this.loading || this.suggestions.length > 0);
    if (this.menu.popover && this.isMenuShown() !== isShown) {
      this.menu.togglePopover(isShown);
    }
  }

  disconnectedCallback() {
    this.formPart.release();
    clearTimeout(this.typing);
    this.layer?.release();
    this.active = false;
  }

  /** At once: its form may be sent next. */
  @Watch('value')
  showValue() {
    if (this.field) {
      // Not what it was a moment ago: whoever types on would lose a letter.
      this.field.value = this.typed ?? this.value;
    }
  }

  @Method()
  async open(): Promise<void> {
    if (!this.active) {
      this.active = true;
      requestAnimationFrame(() => {
        if (this.active) {
          void this.layer?.follow(this.field);
          this.menu.scrollTop = 0;
        }
      });
    }
  }

  @Method()
  async close(): Promise<void> {
    this.layer?.release();
    this.active = false;
  }

  @Listen('click', { target: 'window' })
  onWindowClick(event: MouseEvent) {
    if (this.active && !event.composedPath().includes(this.host)) {
      void this.close();
    }
  }

  render() {
    return (
      <div
        class={joinClassNames('autocomplete', { 'autocomplete--inactive': !this.active })}
        onFocusout={this.onFocusOut}
        onKeyDown={this.onKeyDown}
      >
        <vorno-text-input
          autoComplete="off"
          autoSelect={this.autoSelect}
          clearButtonLabel={this.clearButtonLabel}
          clearable={this.clearable}
          disableDynamicWidth
          disabled={this.disabled}
          id={this.fieldId}
          inline={this.inline}
          inputName={this.inputName}
          invalid={this.invalid}
          maxLength={this.maxLength}
          mode={this.mode}
          onInputFocus={() => this.offer()}
          onValueChange={this.onType}
          ref={(field) => {
            this.field = field ?? this.field;
            this.showValue();
          }}
          required={this.required}
          spellCheck={this.spellCheck}
          vornoAriaAutocomplete="list"
          vornoAriaControls={this.listId}
          vornoAriaDescribedby={this.vornoAriaDescribedby}
          vornoAriaExpanded={`${this.active && this.suggestions.length > 0}`}
          vornoAriaLabelledby={this.vornoAriaLabelledby}
          vornoRole="combobox"
        />
        <div
          class="autocomplete__menu"
          ref={(menu) => (this.menu = menu ?? this.menu)}
          style={{
            left: this.position && `${this.position.x}px`,
            top: this.position && `${this.position.y}px`,
            width: this.field && `${this.field.offsetWidth + 2 * remInPixels()}px`,
          }}
        >
          {this.loading && (
            <div class="autocomplete__spinner">
              <vorno-spinner />
            </div>
          )}
          {this.suggestions.length > 0 && (
            <vorno-option-list
              label={this.menuLabel}
              onValueChange={this.onPick}
              optionListId={this.listId}
              value={[this.value ?? '']}
            >
              {this.suggestions.map(({ id, label, disabled }) => (
                <vorno-option-list-item
                  disabled={disabled}
                  id={`${this.listId}-${id}`}
                  label={label}
                  value={label}
                />
              ))}
            </vorno-option-list>
          )}
        </div>
      </div>
    );
  }

  private readonly fitHeight = ({ availableHeight }: { availableHeight: number }) => {
    this.menu.style.setProperty('--autocomplete-room', `${Math.max(availableHeight, LEAST_HEIGHT)}px`);
  };

  private readonly onType = ({ detail }: CustomEvent<string>) => {
    clearTimeout(this.typing);
    this.typed = detail;
    this.typing = setTimeout(this.tellTyped, TYPING_PAUSE);
  };

  private readonly tellTyped = () => {
    const { typed } = this;
    if (typed === undefined) {
      return;
    }
    this.forgetTyped();
    this.change(typed);
    // Whoever has gone on has no use for other suggestions, least of all from the list itself.
    if (this.field.matches(':focus-within')) {
      this.offer();
    }
  };

  private change(value: string) {
    this.value = value;
    this.valueChange.emit(value);
    // Also where the value is what it was: something else may stand in the field.
    this.showValue();
  }

  private forgetTyped() {
    clearTimeout(this.typing);
    this.typed = undefined;
  }

  private readonly onPick = ({ detail: [label] }: CustomEvent<string[]>) => {
    // What was typed before has no say any more.
    this.forgetTyped();
    if (label === undefined) {
      this.showValue();
    } else {
      this.change(label);
      tellChange(this.host);
    }
    this.returnToField();
  };

  private readonly onKeyDown = (event: KeyboardEvent) => {
    const isInField = this.field.contains(event.target as Node);
    if (event.isComposing) {
      // Keys choose among the characters that the keyboard offers.
      return;
    }
    if (this.isMenuShown() && takeEscape(event)) {
      this.returnToField();
    } else if (event.code === 'ArrowDown' && isInField) {
      event.preventDefault();
      // A list that is still drawn, but on its way out, would take the focus with it.
      if (this.suggestions.length > 0) {
        this.menu.querySelector<HTMLElement>('[role="listbox"]')?.focus();
      }
    } else if (event.key === 'Enter' && isInField) {
      // It may send the form.
      this.tellTyped();
    }
  };

  private readonly onFocusOut = ({ relatedTarget }: FocusEvent) => {
    if (!this.host.contains(relatedTarget as Node | null)) {
      this.tellTyped();
      if (relatedTarget) {
        void this.close();
      }
    }
  };

  private isMenuShown() {
    return this.menu.matches(':popover-open');
  }

  private returnToField() {
    layerInput.noteNewPlace();
    this.field.querySelector('input')?.focus();
    void this.close();
  }

  private offer() {
    void this.suggest();
    void this.open();
  }

  /** Only the latest question counts. */
  private async suggest() {
    const question = ++this.asked;
    this.loading = true;
    this.suggestions = [];
    let answer: AutocompleteSuggestion[] = [];
    try {
      answer = await this.generateSuggestions(this.value);
    } catch (error) {
      console.error('[VornoAutocomplete]', error);
    }
    if (question === this.asked) {
      this.suggestions = answer;
      this.loading = false;
    }
  }
}
