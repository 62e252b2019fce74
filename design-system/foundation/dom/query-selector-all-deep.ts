type Root = Element | Document | DocumentFragment;

/**
 * Like `querySelectorAll`, but also finds what lies in shadow roots, that of `root` included, and what is
 * assigned to slots. The order is that of the page.
 */
export function querySelectorAllDeep(root: Root | null | undefined, selector: string): Element[] {
  const found = new Set<Element>();

  // Not by `children`: those of an element with scoped styles leave out what the element itself has rendered.
  const search = (node: Root) => {
    if (node instanceof Element && node.shadowRoot) {
      search(node.shadowRoot);
    }
    const slotted = node instanceof HTMLSlotElement ? node.assignedElements() : [];
    for (const element of [...slotted, ...node.querySelectorAll('*')]) {
      if (!found.has(element)) {
        found.add(element);
        // What else lies in it is among these already.
        if (element.shadowRoot || element instanceof HTMLSlotElement || slotted.includes(element)) {
          search(element);
        }
      }
    }
  };
  if (root) {
    search(root);
  }

  return [...found].filter((element) => element.matches(selector));
}
