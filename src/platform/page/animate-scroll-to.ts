/** Scrolls an element vertically at an even pace; the duration is in milliseconds. */
export function animateScrollTo(element: Element, from: number, to: number, duration = 500): void {
  let start: number | undefined;
  const step = (now: number) => {
    start ??= now;
    const elapsed = now - start;
    if (elapsed < duration) {
      element.scrollTop = from + ((to - from) * elapsed) / duration;
      requestAnimationFrame(step);
    } else {
      element.scrollTop = to;
    }
  };
  requestAnimationFrame(step);
}
