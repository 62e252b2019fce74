/** Like `closest`, but starts at any node and goes on from a shadow root to its host. */
export function closestElementDeep(start: Node | null | undefined, selector: string): HTMLElement | null {
  for (let node = start; node; node = parentOf(node)) {
    if (node instanceof HTMLElement && node.matches(selector)) {
      return node;
    }
  }
  return null;
}

export function parentOf(node: Node): Element | null {
  const root = node.getRootNode();
  return node.parentElement ?? (root instanceof ShadowRoot ? root.host : null);
}
