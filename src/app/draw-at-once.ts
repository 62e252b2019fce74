import { ApplicationRef, inject } from '@angular/core';

/** What a key has changed is drawn as it is let go, before the next one is pressed. */
const INPUTS = ['click', 'input', 'change', 'keyup'];

/**
 * Draws what somebody's input has changed before the next one comes, however busy the page is. Otherwise a key would meet
 * what stood there before, and a box would stay ticked whose change was taken back before it was drawn.
 */
export function drawAtOnce(): void {
  const app = inject(ApplicationRef);
  const draw = () => queueMicrotask(() => app.tick());
  INPUTS.forEach((name) => addEventListener(name, draw));
}
