import { Component, Element, Event, type EventEmitter, forceUpdate, Host, Prop } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { cleanMarkup } from '../../foundation/markup/clean-markup';
import { uniqueId } from '../../foundation/unique-id';
import { IconSize } from '../../foundation/viewport/icon-size';

/** What grows with the text of the item. */
const ICONS = '.option-list-item__icon > *, vorno-icon-check-small, vorno-icon-drag-handle';

/** One choice of an option list. */
@Component({ tag: 'vorno-option-list-item', styleUrl: 'vorno-option-list-item.css', scoped: true })
export class VornoOptionListItem {
  @Element() private readonly host!: HTMLVornoOptionListItemElement;

  /** Set by the list. */
  @Prop() readonly allowDrag?: boolean;
  /** Set by the list. */
  @Prop() readonly context: 'single-select' | 'multi-select' = 'single-select';
  @Prop() readonly disabled?: boolean;
  @Prop() readonly dragHandleDescription: string = 'Press spacebar to toggle grab';
  @Prop() readonly dragHandleLabel: string = 'Move option';
  /** Grabbed by keys. Set by the list. */
  @Prop() readonly dragging?: boolean;
  /** The markup of an icon element, shown where one item can be chosen. */
  @Prop() readonly icon?: string;
  /** Set by the list. */
  @Prop() readonly isListDisabled?: boolean;
  @Prop() readonly label?: string;
  @Prop() readonly selected: boolean = false;
  @Prop() readonly value?: string;

  /** Space or Enter was pressed on the handle. */
  @Event() toggleDrag!: EventEmitter<HTMLVornoOptionListItemElement>;

  private readonly descriptionId = uniqueId('drag-handle-description');
  private readonly iconSize = new IconSize(() => [...this.host.querySelectorAll(ICONS)]);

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
    const isDisabled = this.disabled || this.isListDisabled;
    const isMultiple = this.context === 'multi-select';
    return (
      <Host>
        <div
          aria-disabled={isDisabled ? 'true' : undefined}
          aria-selected={`${this.selected}`}
          class={joinClassNames('option-list-item', {
            'option-list-item--disabled': isDisabled,
            'option-list-item--draggable': this.allowDrag,
            'option-list-item--dragging': this.dragging,
            'option-list-item--selected': this.selected,
          })}
          part="option-list-item"
          role="option"
        >
          {this.icon && !isMultiple && (
            <span
              class="option-list-item__icon"
              innerHTML={cleanMarkup(this.icon, () => forceUpdate(this.host))}
            />
          )}
          {isMultiple && (
            <span class="option-list-item__box">
              {this.selected && <vorno-icon-check-strong size={16} />}
            </span>
          )}
          <span class="option-list-item__label" dir="auto" part="option-list-item__label">
            {this.label}
          </span>
          {!isMultiple && this.selected && <vorno-icon-check-small />}
        </div>
        {this.allowDrag && [
          <button
            aria-describedby={this.descriptionId}
            aria-label={`${this.dragHandleLabel} "${this.label ?? ''}"`}
            class="option-list-item__drag-handle"
            disabled={this.isListDisabled}
            onKeyDown={this.onHandleKey}
            type="button"
          >
            <vorno-icon-drag-handle />
          </button>,
          <span hidden id={this.descriptionId}>
            {this.dragHandleDescription}
          </span>,
        ]}
      </Host>
    );
  }

  private readonly onHandleKey = (event: KeyboardEvent) => {
    if (event.code === 'Space' || event.code === 'Enter') {
      event.preventDefault();
      this.toggleDrag.emit(this.host);
    }
  };
}
