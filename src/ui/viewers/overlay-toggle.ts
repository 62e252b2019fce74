import { DestroyRef, inject, signal } from '@angular/core';

/** As long as a second tap may follow, which means something else. */
const DELAY = 500;

/** What lies over a picture or document: a tap beside it hides it, the next one brings it back. */
export class OverlayToggle {
  readonly isShown = signal(true);
  private readonly timers = new Set<ReturnType<typeof setTimeout>>();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.cancel());
  }

  toggleSoon(): void {
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      this.isShown.update((isShown) => !isShown);
    }, DELAY);
    this.timers.add(timer);
  }

  cancel(): void {
    this.timers.forEach(clearTimeout);
    this.timers.clear();
  }
}
