/** Like `querySelector`, but goes on into the shadow roots below when there is none. Stops at the first: pages are large. */
export function querySelectorDeep(root: ParentNode, selector: string): HTMLElement | undefined {
  const found = root.querySelector<HTMLElement>(selector) ?? undefined;
  if (found) {
    return found;
  }
  for (const { shadowRoot } of root.querySelectorAll('*')) {
    const inner = shadowRoot && querySelectorDeep(shadowRoot, selector);
    if (inner) {
      return inner;
    }
  }
  return undefined;
}
