import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { LongPressDirective } from './long-press.directive';
import { OnSwipeDirective } from './on-swipe.directive';

@Component({
  selector: 'kavo-test',
  imports: [LongPressDirective, OnSwipeDirective],
  template: `<p
    kavoLongPress
    kavoOnSwipe
    (longPressing)="log.push('press')"
    (swipeLeftTriggered)="log.push('left')"
    (swipeRightTriggered)="log.push('right')"
  ></p>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Host {
  readonly log: string[] = [];
}

describe('gestures', () => {
  function start() {
    vi.useFakeTimers();
    const fixture = TestBed.createComponent(Host);
    fixture.detectChanges();
    const element = (fixture.nativeElement as HTMLElement).querySelector('p')!;
    const touch = (name: string, x = 0, y = 0, fingers = 1) =>
      element.dispatchEvent(
        Object.assign(new Event(name), {
          changedTouches: [{ pageX: x, pageY: y }],
          touches: Array.from({ length: fingers }),
        }),
      );
    return { element, touch, log: fixture.componentInstance.log };
  }

  afterEach(() => vi.useRealTimers());

  it('know a press that is held from one that ends, moves or scrolls', () => {
    const { element, touch, log } = start();
    touch('touchstart');
    vi.advanceTimersByTime(599);
    touch('touchend');
    touch('touchstart');
    touch('touchmove');
    vi.advanceTimersByTime(2000);
    expect(log).toEqual([]);

    element.addEventListener('click', () => log.push('click'));
    const mouse = (...names: string[]) =>
      names.forEach((name) => element.dispatchEvent(new MouseEvent(name, { button: 0 })));
    mouse('mousedown');
    vi.advanceTimersByTime(2000);
    // Phones add those of a mouse when a finger is lifted.
    mouse('mouseup', 'mousedown', 'mouseup', 'click');
    expect(log).toEqual(['press']);
    vi.advanceTimersByTime(200);
    mouse('mousedown', 'mouseup', 'click');
    expect(log.splice(1)).toEqual(['click']);

    touch('touchstart');
    vi.spyOn(element, 'getBoundingClientRect').mockReturnValue({ top: 35 } as DOMRect);
    vi.advanceTimersByTime(2000);
    expect(log).toEqual(['press']);
  });

  it.each([
    [31, 28, 999, ['right']],
    [-31, 0, 0, ['left']],
    [30, 0, 0, []],
    [31, 29, 0, []],
    [90, 0, 1000, []],
  ])('know a swipe of %i px, %i px down, in %i ms', (x, y, time, expected) => {
    const { touch, log } = start();
    touch('touchstart');
    touch('touchmove');
    vi.advanceTimersByTime(time);
    touch('touchend', x, y);
    expect(log).toEqual(expected);
  });

  it('take neither two fingers nor one on a zoomed page for a swipe', () => {
    const { touch, log } = start();
    touch('touchstart');
    touch('touchstart', 40, 0, 2);
    touch('touchend', -60, 0, 1);
    touch('touchend', 100, 0, 0);
    vi.stubGlobal('visualViewport', { scale: 2 });
    touch('touchstart');
    touch('touchend', 60);
    expect(log).toEqual([]);
    vi.unstubAllGlobals();
  });
});
