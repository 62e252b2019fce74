/**
 * Elements with scoped styles leave out of their `childNodes` what they have rendered themselves. Whoever walks a page by
 * `childNodes`, as the checks of accessibility do, finds it again after this.
 */
export function showRenderedChildren(): void {
  const { get } = Object.getOwnPropertyDescriptor(Node.prototype, 'childNodes')!;
  for (const element of document.querySelectorAll('.hydrated')) {
    const value = [...(get!.call(element) as NodeList)];
    Object.defineProperty(element, 'childNodes', { configurable: true, value });
  }
}
