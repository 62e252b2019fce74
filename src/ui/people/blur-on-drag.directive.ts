import { DestroyRef, Directive, inject } from '@angular/core';

const DISTANCE = 50;
const SCROLL_END = 150;

/** A drag over the list closes the on-screen keyboard of the search field above it. */
@Directive({
  host: {
    '(touchstart)': 'start($event)',
    '(touchmove)': 'move($event)',
    '(scroll)': 'restartTimer()',
  },
})
export class BlurOnDragDirective {
  private startY = 0;
  /** The list was being scrolled when the field got the focus: that movement is not meant for the keyboard. */
  private isScrolling = false;
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
  }

  protected start(event: TouchEvent): void {
    this.startY = event.touches[0]?.clientY ?? 0;
  }

  protected move(event: TouchEvent): void {
    const focused = document.activeElement;
    if (this.isScrolling || !(focused instanceof HTMLInputElement)) {
      this.isScrolling = true;
      this.restartTimer();
    } else if (Math.abs((event.touches[0]?.clientY ?? 0) - this.startY) >= DISTANCE) {
      focused.blur();
    }
  }

  protected restartTimer(): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => (this.isScrolling = false), SCROLL_END);
  }
}
