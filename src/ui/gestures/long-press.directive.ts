import { DestroyRef, Directive, ElementRef, inject, input, output } from '@angular/core';

/** Between a press and a click, in milliseconds: an ordinary click never counts as one, and its end not as the other. */
const GRACE = 100;
/** A list that moved further under the finger was being scrolled. */
const LARGEST_SHIFT = 35;

/** Reports a press that is held in place, once. */
@Directive({
  selector: '[kavoLongPress]',
  host: {
    // Safari would show what is behind a link, too.
    class: 'notouch',
    '(mousedown)': '$event.button === 0 && arm()',
    '(touchstart)': 'arm()',
    '(touchmove)': 'onMove($event)',
    '(touchend)': 'disarm()',
    '(touchcancel)': 'disarm()',
    '(mouseleave)': 'disarm()',
    '(mouseup)': '$event.button === 0 && disarm()',
    '(contextmenu)': 'onContextMenu($event)',
  },
})
export class LongPressDirective {
  readonly thresholdInMs = input(500);
  readonly longPressing = output();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private timer?: ReturnType<typeof setTimeout>;
  private isPressed = false;
  private releasedAt = 0;

  constructor() {
    const onClick = (event: MouseEvent) => this.onClick(event);
    this.element.addEventListener('click', onClick, { capture: true });
    inject(DestroyRef).onDestroy(() => {
      this.disarm();
      this.element.removeEventListener('click', onClick, { capture: true });
    });
  }

  protected arm(): void {
    clearTimeout(this.timer);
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
    if (this.isPressed) {
      this.releasedAt = Date.now();
    }
  }

  /** The list around it stands still while the menu that the press has opened is shown. */
  protected onMove(event: Event): void {
    if (this.isPressed) {
      event.stopPropagation();
    }
    this.disarm();
  }

  /** Browsers of phones have a menu of their own for links that are held, which would end the press. */
  protected onContextMenu(event: Partial<PointerEvent>): void {
    if (event.pointerType === 'touch') {
      event.preventDefault?.();
    }
  }

  /** Letting go is no click, though what the press has opened may not lie over the element yet. */
  private onClick(event: MouseEvent): void {
    if (Date.now() - this.releasedAt < GRACE) {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
  }

  private top(): number {
    return this.element.getBoundingClientRect().top;
  }
}
