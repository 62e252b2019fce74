import { Component, Element } from '@stencil/core';
import { indexByArrow, isArrow } from '../../foundation/dom/index-by-arrow';
import { getDeepActiveElement } from '../../foundation/dom/get-deep-active-element';
import { querySelectorAllDeep } from '../../foundation/dom/query-selector-all-deep';

/**
 * A menu of actions. Arrow keys lead from one to the next.
 *
 * @slot - Items, sections and separators.
 */
@Component({ tag: 'vorno-action-list', styleUrl: 'vorno-action-list.css', shadow: true })
export class VornoActionList {
  @Element() private readonly host!: HTMLVornoActionListElement;

  render() {
    return (
      <div aria-orientation="vertical" onKeyDown={this.onKeyDown} role="menu">
        <slot />
      </div>
    );
  }

  /** Looks for the items each time: they come and go. */
  private readonly onKeyDown = (event: KeyboardEvent) => {
    if (!isArrow(event)) {
      return;
    }
    event.preventDefault();
    const items = querySelectorAllDeep(this.host, '[role="menuitem"]') as HTMLElement[];
    const focused = getDeepActiveElement();
    const active = items.findIndex(
      (item) => item === focused || item === focused?.querySelector('[role="menuitem"]'),
    );
    const next = indexByArrow(event, active, items.length, { wraps: true });
    if (next !== undefined) {
      items[next]?.focus();
    }
  };
}
