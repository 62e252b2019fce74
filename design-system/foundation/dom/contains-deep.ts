/** Like `contains`, but also sees what lies in shadow roots and slots. */
export function containsDeep(container: Node, node: Node | null | undefined): boolean {
  for (let inner = node; inner; inner = enclosing(inner)) {
    if (inner === container) {
      return true;
    }
  }
  return false;
}

function enclosing(node: Node): Node | null {
  const root = node.getRootNode();
  const slot = node instanceof Element ? node.assignedSlot : null;
  return slot ?? node.parentElement ?? (root instanceof ShadowRoot ? root.host : null);
}
