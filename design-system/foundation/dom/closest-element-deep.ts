/** Like `closest`, but starts at any node and goes on from a shadow root to its host. */
export function closestElementDeep(start: Node | null | undefined, selector: string): HTMLElement | null {
  for (let node = start; node; node = node instanceof ShadowRoot ? node.host : node.parentNode) {
    if (node instanceof HTMLElement && node.matches(selector)) {
      return node;
    }
  }
  return null;
}
