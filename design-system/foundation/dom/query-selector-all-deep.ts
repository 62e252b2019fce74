type Root = Element | Document | DocumentFragment;

/** Like `querySelectorAll`, but also finds what lies in shadow roots and what is assigned to slots. */
export function querySelectorAllDeep(root: Root | null | undefined, selector: string): Element[] {
  const seen = new Set<Element>();

  // Not by `children`: those of an element with scoped styles leave out what the element itself has rendered.
  const visit = (elements: Iterable<Element>) => {
    for (const element of elements) {
      if (!seen.has(element)) {
        seen.add(element);
        visit(element.shadowRoot?.querySelectorAll('*') ?? []);
        visit(element instanceof HTMLSlotElement ? element.assignedElements() : []);
        visit(element.querySelectorAll('*'));
      }
    }
  };
  visit(root?.querySelectorAll('*') ?? []);

  return [...seen].filter((element) => element.matches(selector));
}
