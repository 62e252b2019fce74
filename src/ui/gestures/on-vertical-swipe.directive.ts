import { Directive, output } from '@angular/core';
import { canSwipe } from './can-swipe';

const SHORTEST_WAY = 40;
/** In pixels a millisecond. */
const LEAST_SPEED = 0.2;

/** Reports a quick swipe of one finger, up or down. */
@Directive({
  selector: '[kavoOnVerticalSwipe]',
  host: { '(touchstart)': 'onStart($event)', '(touchend)': 'onEnd($event)' },
})
export class OnVerticalSwipeDirective {
  readonly verticalSwipe = output<TouchEvent>();

  private start?: { touch: Touch; time: number };

  protected onStart(event: TouchEvent): void {
    const [touch] = event.touches;
    this.start = touch && canSwipe(event) ? { touch, time: event.timeStamp } : undefined;
  }

  protected onEnd(event: TouchEvent): void {
    const [touch] = event.changedTouches;
    if (!touch || !this.start) {
      return;
    }
    const dx = Math.abs(touch.clientX - this.start.touch.clientX);
    const dy = Math.abs(touch.clientY - this.start.touch.clientY);
    if (dy > SHORTEST_WAY && dy > dx && dy / (event.timeStamp - this.start.time) > LEAST_SPEED) {
      this.verticalSwipe.emit(event);
    }
  }
}
