/** Whether an element lies wholly inside the window. */
export function isElementInViewport(element: Element | null | undefined): boolean {
  if (!element) {
    return false;
  }
  const { top, left, bottom, right } = element.getBoundingClientRect();
  const { clientHeight, clientWidth } = document.documentElement;
  return (
    top >= 0 && left >= 0 && bottom <= (innerHeight || clientHeight) && right <= (innerWidth || clientWidth)
  );
}
