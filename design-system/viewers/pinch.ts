/** Where the middle of both fingers is, and how many times as far from each other they are as a moment ago. */
export interface Pinch {
  factor: number;
  clientX: number;
  clientY: number;
}

/** Two fingers on an element; the page behind it does not move with them. */
export function listenToPinch(
  element: HTMLElement,
  signal: AbortSignal,
  onMove: (pinch: Pinch) => void,
  onEnd: () => void,
): void {
  let distance = 0;
  const read = ({ touches: [one, other] }: TouchEvent) =>
    one && other && Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY);

  element.addEventListener('touchstart', (event) => (distance = read(event) ?? 0), { signal, passive: true });
  element.addEventListener(
    'touchmove',
    (event) => {
      const [one, other] = event.touches;
      const current = read(event);
      if (one && other && current && distance) {
        event.preventDefault();
        onMove({
          factor: current / distance,
          clientX: (one.clientX + other.clientX) / 2,
          clientY: (one.clientY + other.clientY) / 2,
        });
        distance = current;
      }
    },
    { signal, passive: false },
  );
  const end = ({ touches }: TouchEvent) => {
    if (distance && touches.length < 2) {
      distance = 0;
      onEnd();
    }
  };
  element.addEventListener('touchend', end, { signal, passive: true });
  element.addEventListener('touchcancel', end, { signal, passive: true });
}
