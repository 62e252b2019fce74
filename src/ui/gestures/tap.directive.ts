import { Directive, output } from '@angular/core';

/** Two taps within this time and distance are one double tap. */
const LONGEST_PAUSE = 400;
const LARGEST_DISTANCE = 30;
/** Whoever moves further is dragging, or marking text. */
const LARGEST_SHIFT = 10;

/** Reports taps by finger or mouse, but no drags and followed links; the second of two is a double tap too. */
@Directive({
  selector: '[kavoTap]',
  host: { '(pointerdown)': 'start = $event', '(click)': 'onClick($event)' },
})
export class TapDirective {
  readonly tap = output<MouseEvent>();
  readonly doubleTap = output<MouseEvent>();

  protected start?: PointerEvent;
  private last?: MouseEvent;

  protected onClick(event: MouseEvent): void {
    const isDrag = this.start && distance(this.start, event) > LARGEST_SHIFT;
    if (isDrag || (event.target as Element).closest('a')) {
      return;
    }
    this.tap.emit(event);
    const isSecond =
      this.last &&
      event.timeStamp - this.last.timeStamp < LONGEST_PAUSE &&
      distance(this.last, event) < LARGEST_DISTANCE;
    this.last = isSecond ? undefined : event;
    if (isSecond) {
      this.doubleTap.emit(event);
    }
  }
}

const distance = (one: MouseEvent, other: MouseEvent) =>
  Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY);
