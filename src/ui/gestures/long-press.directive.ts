import { DestroyRef, Directive, ElementRef, inject, input, output } from '@angular/core';

/** After the threshold, so that an ordinary click never counts. */
const GRACE = 100;
/** A list that moved further under the finger was being scrolled. */
const LARGEST_SHIFT = 35;

/** Reports a press that is held in place, once. */
@Directive({
  selector: '[kavoLongPress]',
  host: {
    '(mousedown)': '$event.button === 0 && arm()',
    '(touchstart)': 'arm()',
    '(touchmove)': 'onMove($event)',
    '(touchend)': 'disarm()',
    '(touchcancel)': 'disarm()',
    '(mouseleave)': 'disarm()',
    '(mouseup)': '$event.button === 0 && disarm()',
  },
})
export class LongPressDirective {
  readonly thresholdInMs = input(500);
  readonly longPressing = output();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private timer?: ReturnType<typeof setTimeout>;
  private isPressed = false;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.disarm());
  }

  protected arm(): void {
    this.disarm();
    this.isPressed = false;
    const start = this.top();
    this.timer = setTimeout(() => {
      const shift = this.top() - start;
      if (shift >= -LARGEST_SHIFT && shift < LARGEST_SHIFT) {
        this.isPressed = true;
        this.longPressing.emit();
      }
    }, this.thresholdInMs() + GRACE);
  }

  protected disarm(): void {
    clearTimeout(this.timer);
  }

  /** The list around it stands still while the menu that the press has opened is shown. */
  protected onMove(event: Event): void {
    if (this.isPressed) {
      event.stopPropagation();
    }
    this.disarm();
  }

  private top(): number {
    return this.element.getBoundingClientRect().top;
  }
}
