import { computed, DestroyRef, Directive, inject, input, output, signal } from '@angular/core';
import { canSwipe } from '@kavo/ui/gestures/can-swipe';

const FURTHEST = 64;
const ENOUGH = 60;
/** Where the phone's own gesture for going back begins. */
const EDGE = 20;
/** Before the finger has moved this far, it may mean either way. */
const UNDECIDED = 5;
const DROP = 200;

/** Lets a finger draw a message aside to answer it. A list that is being scrolled stays still for it, and it for them. */
@Directive({
  selector: '[kavoSwipeToQuote]',
  exportAs: 'kavoSwipeToQuote',
  host: {
    '(touchstart)': 'onStart($event)',
    '(touchmove)': 'onMove($event)',
    '(touchend)': 'onEnd()',
    '(touchcancel)': 'reset()',
    '[style.translate]': 'distance() + "px"',
    '[style.transition]': 'isDropped() ? "translate 200ms" : null',
  },
})
export class SwipeToQuoteDirective {
  readonly kavoSwipeToQuote = input(false);
  readonly quoted = output();

  protected readonly distance = signal(0);
  protected readonly isDropped = signal(false);
  /** From 0 to 1: how much of the way to an answer is done, once it can be meant. */
  readonly progress = computed(() => Math.max(0, (this.distance() - FURTHEST / 2) / (FURTHEST / 2)));

  private start = { x: 0, y: 0 };
  private axis?: 'x' | 'y';
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
  }

  protected onStart(event: TouchEvent): void {
    const [touch] = event.touches;
    const isCode = (event.target as Element).parentElement?.classList.contains('kavo-codeblock');
    const isMeant = this.kavoSwipeToQuote() && canSwipe(event) && !isCode;
    this.start = { x: touch?.screenX ?? 0, y: touch?.screenY ?? 0 };
    this.axis = !isMeant || (touch?.pageX ?? 0) < EDGE ? 'y' : undefined;
  }

  protected onMove(event: TouchEvent): void {
    const [touch] = event.touches;
    if (!touch || this.axis === 'y') {
      return;
    }
    if (!this.axis && Math.abs(touch.screenY - this.start.y) >= UNDECIDED) {
      this.reset();
      this.axis = 'y';
      return;
    }
    this.distance.set(Math.min(FURTHEST, Math.max(0, touch.screenX - this.start.x)));
    if (this.distance() >= UNDECIDED) {
      this.axis = 'x';
    }
    if (this.axis === 'x' && event.cancelable) {
      event.stopPropagation();
      event.preventDefault();
    }
  }

  protected onEnd(): void {
    const isQuoted = this.distance() > ENOUGH;
    this.reset();
    if (isQuoted) {
      this.quoted.emit();
    }
  }

  protected reset(): void {
    this.axis = undefined;
    if (this.distance() > 0) {
      this.distance.set(0);
      this.isDropped.set(true);
      clearTimeout(this.timer);
      this.timer = setTimeout(() => this.isDropped.set(false), DROP);
    }
  }
}
