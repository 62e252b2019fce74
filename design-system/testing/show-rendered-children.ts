/**
 * Elements with scoped styles leave out of their `childNodes` what they have rendered themselves. Whoever walks a page by
 * `childNodes`, as the checks of accessibility do, finds it again after this.
 */
export function showRenderedChildren(): void {
  for (const element of document.querySelectorAll<HTMLElement & { __childNodes?: NodeList }>('*')) {
    if (element.__childNodes) {
      Object.defineProperty(element, 'childNodes', { configurable: true, value: [...element.__childNodes] });
    }
  }
}
