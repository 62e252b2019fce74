/** The element that has the focus, also inside shadow roots. */
export function getDeepActiveElement(root: DocumentOrShadowRoot = document): Element | null {
  const active = root.activeElement;
  if (active === document.body) {
    // So the browser calls it when nothing has the focus.
    return null;
  }
  return active?.shadowRoot ? getDeepActiveElement(active.shadowRoot) : active;
}
