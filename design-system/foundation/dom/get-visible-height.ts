/** How many pixels of the element's height the scrolling container shows; negative when it shows none. */
export function getVisibleHeight(element: HTMLElement, container: Element): number {
  const top = element.getBoundingClientRect().top - container.getBoundingClientRect().top;
  return Math.min(top + element.offsetHeight, container.clientHeight) - Math.max(top, 0);
}
