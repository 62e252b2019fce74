/** Whether the focus is on an element or anywhere in it. Of what lies in shadow roots and slots, `:focus-within` misses some. */
export function hasFocusWithin(container: Element): boolean {
  for (let node: Node | null = innermostFocus(); node; node = enclosing(node)) {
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

function enclosing(node: Node): Node | null {
  const root = node.getRootNode();
  const slot = node instanceof Element ? node.assignedSlot : null;
  return slot ?? node.parentElement ?? (root instanceof ShadowRoot ? root.host : null);
}
