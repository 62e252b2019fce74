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
import type Sortable from 'sortablejs';
import { closestElementDeep } from '../../foundation/dom/closest-element-deep';
import { holdContent } from '../../foundation/dom/content-place';
import { getDeepActiveElement } from '../../foundation/dom/get-deep-active-element';
import { hasFocusWithin } from '../../foundation/dom/has-focus-within';
import { indexByArrow } from '../../foundation/dom/index-by-arrow';
import { querySelectorAllDeep } from '../../foundation/dom/query-selector-all-deep';
import { onceAFrame } from '../../foundation/once-a-frame';
import { type ItemDrop } from './item-drop';

const TAG = 'vorno-option-list-item';
const OPTION = '[role="option"]';

/**
 * Choices of which one or several are taken. Several can also be put into an order, by dragging or by keys.
 *
 * @slot - Items, or sections of items.
 */
@Component({ tag: 'vorno-option-list', styleUrl: 'vorno-option-list.css', scoped: true })
export class VornoOptionList {
  @Element() private readonly host!: HTMLVornoOptionListElement;

  /** Only with `multi-select` and without sections. */
  @Prop() readonly allowDrag?: boolean;
  @Prop() readonly assistiveTextItemGrabbed: string =
    'Item grabbed. Use arrow keys to move item up or down. Use spacebar to save position.';
  @Prop() readonly assistiveTextItemMoved: string = 'Item moved. New position:';
  @Prop() readonly assistiveTextItemMoving: string = 'Current position:';
  @Prop() readonly disabled?: boolean;
  @Prop() readonly label?: string;
  @Prop() readonly multiSelect?: boolean;
  /** The id of the list box, for whoever controls it. */
  @Prop() readonly optionListId?: string;
  /** Of the chosen items, in the order in which they were chosen. */
  @Prop({ mutable: true }) value?: string[] = [];

  @State() private assistiveText?: string;

  @Event() valueChange!: EventEmitter<string[]>;
  /** Another order is for the caller to keep. */
  @Event() itemDrop!: EventEmitter<ItemDrop>;

  private readonly holdContent = holdContent(this.host);
  private listBox!: HTMLElement;
  /** Gets the focus when one comes back. */
  private focused?: HTMLVornoOptionListItemElement;
  private grabbed?: { item: HTMLVornoOptionListItemElement; from: number };
  private sortable?: Sortable;
  private readonly observer = new MutationObserver(onceAFrame(() => this.describeItems()));

  connectedCallback() {
    this.observer.observe(this.host, { characterData: true, childList: true, subtree: true });
    if (this.listBox) {
      void this.setUpDragging();
    }
  }

  componentDidLoad() {
    this.describeItems();
    void this.setUpDragging();
  }

  disconnectedCallback() {
    this.observer.disconnect();
    this.sortable?.destroy();
    this.sortable = undefined;
  }

  @Watch('allowDrag')
  @Watch('disabled')
  onDragChange() {
    this.describeItems();
    void this.setUpDragging();
  }

  /** Tells the items what they have to know, also those that came later or stand for something else now. */
  @Listen('slotchange')
  @Watch('multiSelect')
  @Watch('value')
  describeItems() {
    const value = this.value ?? [];
    if (!this.multiSelect && value.length > 1) {
      this.change(value.slice(0, 1));
      return;
    }
    const canBeDragged = this.canBeDragged();
    const items = this.items();
    if (this.grabbed && !items.includes(this.grabbed.item)) {
      this.grabbed = undefined;
    }
    for (const item of items) {
      item.context = this.multiSelect ? 'multi-select' : 'single-select';
      item.isListDisabled = !!this.disabled;
      item.selected = value.includes(item.value ?? '');
      item.allowDrag = canBeDragged;
    }
  }

  render() {
    return (
      <Host
        onToggleDrag={(event: CustomEvent<HTMLVornoOptionListItemElement>) => this.toggleDrag(event.detail)}
      >
        <vorno-visually-hidden role="alert">{this.assistiveText}</vorno-visually-hidden>
        <div
          aria-label={this.label}
          aria-multiselectable={this.multiSelect ? 'true' : undefined}
          class="option-list"
          id={this.optionListId}
          onClick={this.onClick}
          onFocus={this.onFocus}
          onFocusin={this.onFocusIn}
          onFocusout={this.onFocusOut}
          onKeyDown={this.onKeyDown}
          ref={(listBox) => {
            this.listBox = listBox ?? this.listBox;
            this.holdContent(listBox);
          }}
          role="listbox"
          tabIndex={this.disabled ? -1 : 0}
        />
      </Host>
    );
  }

  private items() {
    return querySelectorAllDeep(this.host, TAG) as HTMLVornoOptionListItemElement[];
  }

  private canBeDragged(): boolean {
    if (!this.allowDrag) {
      return false;
    }
    if (!this.multiSelect) {
      console.error('[VornoOptionList] Drag can only be allowed for multi select lists.');
      return false;
    }
    if (this.host.querySelector('vorno-option-list-section')) {
      console.error('[VornoOptionList] Drag can only be allowed for lists without sections.');
      return false;
    }
    return true;
  }

  private change(value: string[]) {
    this.value = value;
    this.valueChange.emit(value);
  }

  private choose(item: HTMLVornoOptionListItemElement | undefined) {
    if (item && !this.disabled && !item.disabled) {
      const { value = '' } = item;
      const others = (this.multiSelect && this.value) || [];
      const isChosen = this.value?.includes(value);
      this.change(isChosen ? others.filter((other) => other !== value) : [...others, value]);
    }
  }

  private chooseAll() {
    const values = this.items().map(({ value }) => value ?? '');
    if (!this.disabled) {
      this.change(values.every((value) => this.value?.includes(value)) ? [] : values);
    }
  }

  private focusItem(index: number) {
    const items = this.items();
    const item = items[index];
    if (this.disabled || !item) {
      return;
    }
    for (const option of items.map(optionOf)) {
      option?.removeAttribute('tabindex');
    }
    const option = optionOf(item);
    if (option) {
      option.tabIndex = 0;
      option.focus();
    }
    this.focused = item;
  }

  private activeIndex() {
    return this.focused ? this.items().indexOf(this.focused) : -1;
  }

  /** The list box itself only hands the focus on. */
  private readonly onFocus = ({ target }: FocusEvent) => {
    if (target === this.listBox) {
      setTimeout(() => {
        // A choice may have sent it elsewhere.
        if (getDeepActiveElement() === this.listBox) {
          this.focusItem(this.focused ? this.activeIndex() : 0);
        }
      });
    }
  };

  /**
   * The list box is no stop of its own then, or one would never get out of it backwards. At once: the next key may come
   * before anything is drawn.
   */
  private readonly onFocusIn = () => {
    this.listBox.tabIndex = -1;
  };

  private readonly onFocusOut = () => {
    this.listBox.tabIndex = this.disabled ? -1 : 0;
    // An item that is moved loses the focus for a moment.
    setTimeout(() => {
      if (this.grabbed && !hasFocusWithin(this.host)) {
        // Whoever goes on to save the order has to save the one that is seen.
        this.drop();
      }
    });
  };

  private readonly onClick = (event: MouseEvent) => {
    event.preventDefault();
    const [origin] = event.composedPath();
    const item = closestElementDeep(origin as Node, TAG) as HTMLVornoOptionListItemElement | null;
    if (item && closestElementDeep(origin as Node, OPTION)) {
      this.choose(this.items().find(({ value }) => value === item.value));
    }
  };

  private readonly onKeyDown = (event: KeyboardEvent) => {
    const active = this.activeIndex();
    const items = this.items();
    const [origin] = event.composedPath();
    // A key that is held has already opened the list, or grabbed the item.
    const press = () => event.repeat || this.dropOrChoose(items[active]);
    const keys: Partial<Record<string, () => void>> = {
      ArrowDown: () => this.goOrMove(event, active),
      ArrowUp: () => this.goOrMove(event, active),
      Home: () => this.focusItem(0),
      End: () => this.focusItem(items.length - 1),
      ...(closestElementDeep(origin as Node, OPTION) && {
        Enter: press,
        Space: press,
      }),
      ...(this.multiSelect && (event.ctrlKey || event.metaKey) && { KeyA: () => this.chooseAll() }),
      // A grabbed item is put down first.
      ...(this.grabbed && { Tab: () => undefined }),
    };
    const act = keys[event.code];
    if (act) {
      event.preventDefault();
      act();
    }
  };

  private goOrMove(event: KeyboardEvent, active: number) {
    const items = this.items();
    if (this.grabbed) {
      const next = indexByArrow(event, items.indexOf(this.grabbed.item), items.length);
      if (next !== undefined) {
        this.moveGrabbed(items[next]!, event.code === 'ArrowDown');
      }
    } else {
      this.focusItem(active < 0 ? 0 : (indexByArrow(event, active, items.length) ?? active));
    }
  }

  private dropOrChoose(item: HTMLVornoOptionListItemElement | undefined) {
    if (this.grabbed) {
      this.drop();
    } else {
      this.choose(item);
    }
  }

  // By keys

  private toggleDrag(item: HTMLVornoOptionListItemElement) {
    if (this.grabbed) {
      this.drop();
      return;
    }
    const from = this.items().indexOf(item);
    this.grabbed = { item, from };
    item.dragging = true;
    this.focusItem(from);
    this.assistiveText = this.assistiveTextItemGrabbed;
  }

  private moveGrabbed(neighbour: HTMLVornoOptionListItemElement, isDown: boolean) {
    const { item } = this.grabbed!;
    neighbour.insertAdjacentElement(isDown ? 'afterend' : 'beforebegin', item);
    const index = this.items().indexOf(item);
    this.focusItem(index);
    this.assistiveText = `${this.assistiveTextItemMoving} ${index + 1}`;
  }

  private drop() {
    const { item, from } = this.grabbed!;
    this.grabbed = undefined;
    item.dragging = false;
    const newIndex = this.items().indexOf(item);
    this.assistiveText = `${this.assistiveTextItemMoved} ${newIndex + 1}`;
    this.itemDrop.emit({ oldIndex: from, newIndex });
  }

  // By the pointer

  private async setUpDragging() {
    this.sortable?.destroy();
    this.sortable = undefined;
    if (this.allowDrag && !this.disabled) {
      const { default: Sortable } = await import('sortablejs');
      if (this.allowDrag && !this.disabled && this.host.isConnected && !this.sortable) {
        this.sortable = Sortable.create(this.listBox, {
          animation: 150,
          draggable: TAG,
          handle: '.option-list-item__drag-handle',
          onEnd: ({ oldIndex = 0, newIndex = 0 }) => this.itemDrop.emit({ oldIndex, newIndex }),
        });
      }
    }
  }
}

const optionOf = (item: Element) => item.querySelector<HTMLElement>(OPTION);
