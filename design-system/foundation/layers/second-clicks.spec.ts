import { expect, it } from 'vitest';
import { SecondClicks } from './second-clicks';

it('takes what follows soon and at nearly the same point for one click, whatever the browser counts', () => {
  const clicks = new SecondClicks();
  const isSecond = (timeStamp: number, clientX = 100, detail = 1) => {
    const click = new MouseEvent('click', { clientX, detail });
    Object.defineProperty(click, 'timeStamp', { value: timeStamp });
    return clicks.isSecond(click);
  };

  // A finger, three times.
  expect([isSecond(1000), isSecond(1300, 108), isSecond(1600)]).toEqual([false, true, true]);
  expect([isSecond(2200), isSecond(2400, 140), isSecond(2600, 140, 2)]).toEqual([false, false, true]);
  // Enter, between two taps.
  expect([isSecond(4000), isSecond(4100, 0, 0), isSecond(4200)]).toEqual([false, false, true]);
});
