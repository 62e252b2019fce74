import { Directive, ElementRef, inject, output } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { isIosNative } from '@kavo/platform/device/platform-flags';
import { defer, EMPTY, fromEvent, map } from 'rxjs';
import { canSwipe, isPageZoomed } from './can-swipe';

const LONGEST_TIME = 1000;
const SHORTEST_WAY = 30;
const EDGE = 20;

const zoom$ = defer(() => (window.visualViewport ? fromEvent(window.visualViewport, 'resize') : EMPTY)).pipe(
  map(isPageZoomed),
);

/** Reports quick, level swipes; whoever is selecting text does not swipe. */
@Directive({
  selector: '[kavoOnSwipe]',
  // Browsers have a use of their own for level swipes: they would go back as well. On a zoomed page they move it.
  host: { '[style.touch-action]': "isZoomed() ? null : 'pan-y pinch-zoom'" },
})
export class OnSwipeDirective {
  /** The way back. */
  readonly swipeRightTriggered = output<TouchEvent>();
  /** The way to what comes next. */
  readonly swipeLeftTriggered = output<TouchEvent>();
  /** The gesture by which the phone itself goes back: from the very edge. */
  readonly iOSSwipeTriggered = output<TouchEvent>();

  protected readonly isZoomed = toSignal(zoom$, { initialValue: isPageZoomed() });
  private start?: { x: number; y: number; time: number };
  private focused: Element | null = null;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const touches = (name: 'touchstart' | 'touchend') =>
      fromEvent<TouchEvent>(element, name, { passive: true }).pipe(takeUntilDestroyed());
    touches('touchstart').subscribe((event) => {
      this.start = canSwipe(event) ? read(event) : undefined;
      this.focused = document.activeElement;
    });
    touches('touchend').subscribe((event) => this.onEnd(event));
  }

  private onEnd(event: TouchEvent): void {
    const { start } = this;
    const end = read(event);
    if (!start || !end || end.time - start.time >= LONGEST_TIME) {
      return;
    }
    const [dx, dy] = [end.x - start.x, end.y - start.y];
    if (Math.abs(dx) <= SHORTEST_WAY || Math.abs(dx) <= Math.abs(1.1 * dy)) {
      return;
    }
    // What the swipe itself has given the focus to keeps it.
    if (document.activeElement === this.focused) {
      (this.focused as HTMLElement | null)?.blur();
    }
    if (dx < 0) {
      this.swipeLeftTriggered.emit(event);
      return;
    }
    this.swipeRightTriggered.emit(event);
    if (isIosNative && start.x < EDGE) {
      this.iOSSwipeTriggered.emit(event);
    }
  }
}

function read({ changedTouches: [touch] }: TouchEvent): { x: number; y: number; time: number } | undefined {
  return touch && !getSelection()?.toString()
    ? { x: touch.pageX, y: touch.pageY, time: Date.now() }
    : undefined;
}
