/** The element that has the focus, also inside shadow roots. */
export function getDeepActiveElement(root: DocumentOrShadowRoot = document): Element | null {
  const active = root.activeElement;
  return active?.shadowRoot ? getDeepActiveElement(active.shadowRoot) : active;
}
