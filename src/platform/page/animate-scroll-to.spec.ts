import { animateScrollTo } from './animate-scroll-to';

describe('animateScrollTo', () => {
  it('moves evenly and ends exactly at its target, however late the last frame comes', () => {
    const frames: FrameRequestCallback[] = [];
    vi.stubGlobal('requestAnimationFrame', (callback: FrameRequestCallback) => frames.push(callback));
    const element = document.createElement('div');
    const positions = [1000, 1100, 1333].map((now, index) => {
      if (index === 0) {
        animateScrollTo(element, 200, 100, 250);
      }
      frames.shift()?.(now);
      return element.scrollTop;
    });

    expect(positions).toEqual([200, 160, 100]);
    expect(frames).toEqual([]);
  });
});
