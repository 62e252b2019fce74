import {
  Component,
  Element,
  Event,
  type EventEmitter,
  Host,
  Listen,
  Prop,
  State,
  Watch,
} from '@stencil/core';
import { holdContent } from '../../foundation/dom/content-place';
import { firstValue } from '../../foundation/dom/first-values';
import { FormPart } from '../../foundation/dom/form-part';
import { querySelectorAllDeep } from '../../foundation/dom/query-selector-all-deep';
import { tellChange } from '../../foundation/dom/tell-change';
import { joinClassNames } from '../../foundation/join-class-names';
import { takeEscape } from '../../foundation/layers/take-escape';
import { onceAFrame } from '../../foundation/once-a-frame';
import { uniqueId } from '../../foundation/unique-id';
import { remInPixels } from '../../foundation/viewport/rem-in-pixels';

/**
 * A field whose value is chosen from a list. Stands in a form control.
 *
 * @slot - The choices: items of an option list, or sections of them.
 */
@Component({ tag: 'vorno-select', styleUrl: 'vorno-select.css', scoped: true })
export class VornoSelect {
  @Element() private readonly host!: HTMLVornoSelectElement;

  @Prop() readonly disabled?: boolean;
  @Prop() readonly inline?: boolean;
  /** By which a form sends each chosen value. */
  @Prop() readonly inputName?: string;
  @Prop() readonly invalid?: boolean;
  /** Names the list. */
  @Prop() readonly label?: string;
  @Prop() readonly multiSelect?: boolean;
  @Prop() readonly required?: boolean;
  @Prop({ mutable: true }) value?: string[];
  @Prop() readonly vornoAriaDescribedby?: string;
  @Prop() readonly vornoAriaLabelledby?: string;

  /** Unknown until the first ones have come. */
  @State() private options?: readonly HTMLVornoOptionListItemElement[];
  @State() private open = false;

  @Event() valueChange!: EventEmitter<string[]>;

  private readonly formPart = new FormPart(() => {
    this.value = firstValue(this.host, 'value') as string[] | undefined;
  });
  private readonly holdContent = holdContent(this.host);
  private readonly fieldId = uniqueId('select');
  private readonly popoverId = uniqueId('select-options');
  private popover!: HTMLVornoPopoverElement;
  /** The browser's own one, unseen: it holds what is chosen, for the form that sends and checks it. */
  private sent?: HTMLSelectElement;

  /** Choices come and go, and get other labels. */
  private readonly observer = new MutationObserver(onceAFrame(() => this.collectOptions()));

  connectedCallback() {
    this.formPart.follow(this.host);
    this.observer.observe(this.host, { characterData: true, childList: true, subtree: true });
  }

  componentWillLoad() {
    this.takeText();
  }

  /** Choices may get other values. */
  componentDidRender() {
    this.fillSent();
  }

  disconnectedCallback() {
    this.formPart.release();
    this.observer.disconnect();
  }

  /** Scripts may set a text or a number, as they do with the browser's own select. */
  @Watch('value')
  takeText() {
    const value: unknown = this.value;
    if (typeof value === 'string' || typeof value === 'number') {
      this.value = value === '' ? [] : [`${value}`];
    }
  }

  /** Whoever goes back from the list to the field keeps it open: the popover, which listens here too, doesn't hear of that. */
  @Listen('focusin', { target: 'window' })
  onWindowFocusIn(event: FocusEvent) {
    if (this.open && (event.composedPath()[0] as Element).id === this.fieldId) {
      event.stopImmediatePropagation();
    }
  }

  /**
   * A page's own component may hand its choices on by a slot: those that come later change nothing in here. A new value is looked
   * up at once, since its form may be sent next.
   */
  @Listen('slotchange')
  @Watch('value')
  collectOptions() {
    const options = querySelectorAllDeep(
      this.host,
      'vorno-option-list-item',
    ) as HTMLVornoOptionListItemElement[];
    if (this.options || options.length > 0) {
      this.options = options;
    }
    this.fillSent();
  }

  render() {
    const { disabled, invalid } = this;
    return (
      <Host onKeyDown={this.onKeyDown}>
        <div
          class={joinClassNames('select', {
            'select--disabled': disabled,
            'select--inline': this.inline,
            'select--resting': this.vornoAriaLabelledby && !this.value?.length,
          })}
        >
          <input
            aria-describedby={this.vornoAriaDescribedby}
            aria-disabled={disabled ? 'true' : undefined}
            aria-invalid={invalid === undefined ? undefined : `${invalid}`}
            aria-labelledby={this.vornoAriaLabelledby}
            aria-required={this.required ? 'true' : undefined}
            class="select__label"
            // Not its `value`, which a reset of the form would empty.
            defaultValue={this.text()}
            disabled={disabled}
            id={this.fieldId}
            placeholder=" "
            readOnly
            role="combobox"
            type="text"
          />
          {this.open ? (
            <vorno-icon-expand-less class="select__indicator" />
          ) : (
            <vorno-icon-expand-more class="select__indicator" />
          )}
          <vorno-popover
            animation="scale-in-y"
            enableSideSwitch={false}
            label={this.label}
            offset={[remInPixels(), -remInPixels()]}
            onPopoverClose={() => (this.open = false)}
            onPopoverOpen={() => (this.open = true)}
            popoverId={this.popoverId}
            ref={(popover) => (this.popover = popover ?? this.popover)}
            trigger={this.fieldId}
            useContainerWidth="vorno-form-control"
          >
            <vorno-option-list
              label={this.label}
              multiSelect={this.multiSelect}
              onValueChange={this.onChoice}
              ref={this.holdContent}
              value={this.value}
            />
          </vorno-popover>
          <select
            aria-hidden="true"
            class="select__sent"
            disabled={disabled}
            multiple
            name={this.inputName}
            onFocus={this.takeFocus}
            ref={(sent) => (this.sent = sent ?? this.sent)}
            required={this.required}
            tabindex={-1}
          />
        </div>
      </Host>
    );
  }

  /** What is no longer among its choices can't be seen, and is not sent. Before any have come, that can't be told. */
  private fillSent() {
    const { options } = this;
    this.sent?.replaceChildren(
      ...(this.value ?? [])
        .filter((value) => !options || options.some((option) => option.value === value))
        .map((value) => new Option('', value, true, true)),
    );
  }

  /** The browser leads there when nothing is chosen, but something has to be. */
  private readonly takeFocus = () => this.host.querySelector('input')!.focus();

  private text() {
    const labels = this.value?.map((value) => this.options?.find((option) => option.value === value)?.label);
    return labels?.filter(Boolean).join(', ') ?? '';
  }

  private readonly onChoice = ({ detail, target }: CustomEvent<string[]>) => {
    this.value = detail;
    this.valueChange.emit(detail);
    // Whoever hears of it may set another value before anything is drawn.
    (target as HTMLVornoOptionListElement).value = this.value;
    tellChange(this.host);
    if (!this.multiSelect) {
      void this.popover.close();
    }
  };

  private readonly onKeyDown = (event: KeyboardEvent) => {
    if (event.code === 'Space' || event.code === 'Enter') {
      event.preventDefault();
      if (!event.repeat) {
        void this.popover.open();
      }
    } else if (this.open && takeEscape(event)) {
      void this.popover.close();
    }
  };
}
