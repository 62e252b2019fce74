/** How far something that floats at an element can reach, in px, before the screen or a scrolled area cuts it off. */
export function roomAround(element: HTMLElement): { above: number; below: number } {
  const { top, bottom } = element.getBoundingClientRect();
  // On a phone the keyboard covers a part of the page.
  const { offsetTop, height } = visualViewport ?? { offsetTop: 0, height: innerHeight };
  let start = offsetTop;
  let end = offsetTop + height;
  for (let area = element.parentElement; area && area !== document.body; area = area.parentElement) {
    if (getComputedStyle(area).overflowY !== 'visible') {
      const edges = area.getBoundingClientRect();
      start = Math.max(start, edges.top);
      end = Math.min(end, edges.bottom);
    }
  }
  return { above: top - start, below: end - bottom };
}
