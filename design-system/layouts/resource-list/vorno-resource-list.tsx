import { Component, Element, Listen, Prop } from '@stencil/core';
import { indexByArrow } from '../../foundation/dom/index-by-arrow';

const ITEMS = 'vorno-resource-list-item, vorno-resource-list-file-item';
const SHOWN_ITEMS = `:is(${ITEMS}):not([hidden], :scope [hidden] *)`;
const TARGETS = '.resource-list-item__content, .resource-list-file-item';
const ARROWS = { keys: ['ArrowDown', 'ArrowUp'], wraps: true };

/**
 * Things below each other: files, folders, people. Tab enters the list once, arrow keys lead from one to the next.
 *
 * @slot - Items, at any depth, and whatever stands in their place when there are none.
 */
@Component({ tag: 'vorno-resource-list', styleUrl: 'vorno-resource-list.css', shadow: true })
export class VornoResourceList {
  @Element() private readonly host!: HTMLVornoResourceListElement;

  @Prop() readonly label?: string;

  /** Where the keys have led. */
  private position = 0;
  private readonly observer = new MutationObserver(() => void this.offerTabStop());

  connectedCallback() {
    this.observer.observe(this.host, {
      attributeFilter: ['disabled', 'hidden', 'href', 'selectable'],
      childList: true,
      subtree: true,
    });
    void this.offerTabStop();
  }

  disconnectedCallback() {
    this.observer.disconnect();
  }

  @Listen('keydown')
  onKeyDown(event: KeyboardEvent) {
    const target = event.target as Element;
    // A menu or a dialog beside its item has keys of its own.
    if (target !== this.host && !target.closest(ITEMS)) {
      return;
    }
    const targets = this.targets();
    const ends: Partial<Record<string, number>> = { Home: 0, End: targets.length - 1 };
    const position = ends[event.code] ?? indexByArrow(event, this.stopAmong(targets), targets.length, ARROWS);
    if (position !== undefined) {
      event.preventDefault();
      if (targets[position]) {
        this.position = position;
        this.keepOneTabStop(targets);
        targets[position].focus();
      }
    }
  }

  render() {
    return (
      <vorno-stack aria-label={this.label} role="grid">
        <slot />
      </vorno-stack>
    );
  }

  /** Once the items that came have rendered. */
  private async offerTabStop() {
    await Promise.all(
      [...this.host.querySelectorAll<HTMLVornoResourceListItemElement>(ITEMS)].map((item) =>
        item.componentOnReady(),
      ),
    );
    this.keepOneTabStop(this.targets());
  }

  /** When the item at the position has gone, the last one takes its place. */
  private stopAmong({ length }: HTMLElement[]) {
    return Math.max(0, Math.min(this.position, length - 1));
  }

  private keepOneTabStop(targets: HTMLElement[]) {
    const stop = this.stopAmong(targets);
    targets.forEach((target, index) => target.setAttribute('tabindex', index === stop ? '0' : '-1'));
  }

  /** What gets the focus in each item. The browser gives none to disabled buttons: they would end the way. */
  private targets() {
    return [...this.host.querySelectorAll(SHOWN_ITEMS)].flatMap(
      (item) => item.shadowRoot?.querySelector<HTMLElement>(`:is(${TARGETS}):not(:disabled)`) ?? [],
    );
  }
}
