import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BlurOnDragDirective } from './blur-on-drag.directive';

@Component({
  selector: 'kavo-test',
  template: '',
  hostDirectives: [BlurOnDragDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class List {}

describe('a drag over a list', () => {
  afterEach(() => vi.useRealTimers());

  it('closes the keyboard once it is long enough, unless the list was being scrolled', () => {
    vi.useFakeTimers();
    const list = TestBed.createComponent(List).nativeElement as HTMLElement;
    const field = document.createElement('input');
    document.body.append(list, field);
    const touch = (name: string, clientY: number) =>
      list.dispatchEvent(Object.assign(new Event(name), { touches: [{ clientY }] }));
    const isFocusedAfter = (distance: number) => {
      field.focus();
      touch('touchstart', 100);
      touch('touchmove', 100 - distance);
      return document.activeElement === field;
    };

    expect([isFocusedAfter(49), isFocusedAfter(50), isFocusedAfter(-50)]).toEqual([true, false, false]);

    touch('touchmove', 0);
    vi.advanceTimersByTime(100);
    list.dispatchEvent(new Event('scroll'));
    vi.advanceTimersByTime(149);
    expect(isFocusedAfter(200)).toBe(true);
    vi.advanceTimersByTime(150);
    expect(isFocusedAfter(200)).toBe(false);
    field.remove();
  });
});
