import { parentOf } from './closest-element-deep';

/** Whether the focus is on an element or anywhere in it. Of what lies in shadow roots and slots, `:focus-within` misses some. */
export function hasFocusWithin(container: Element): boolean {
  for (let node = innermostFocus(); node; node = node.assignedSlot ?? parentOf(node)) {
    if (node === container) {
      return true;
    }
  }
  return false;
}

/** Unlike `getDeepActiveElement` also an element that has the focus itself and not in its shadow root. */
export function innermostFocus({ activeElement }: DocumentOrShadowRoot = document): Element | null {
  const { shadowRoot } = activeElement ?? {};
  return shadowRoot?.activeElement ? innermostFocus(shadowRoot) : activeElement;
}
