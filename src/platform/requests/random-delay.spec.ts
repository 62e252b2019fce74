import { randomDelay } from './random-delay';

describe('randomDelay', () => {
  it('gives the first and the last step at the ends of the random range', () => {
    const random = vi.spyOn(Math, 'random').mockReturnValue(0);
    expect(randomDelay()).toBe(1000);

    random.mockReturnValue(0.9999);
    expect(randomDelay()).toBe(1000 + 473 * 19);
    expect(randomDelay({ from: 500, to: 2500, steps: 5 })).toBe(2500);
  });

  it.each([{ steps: 1 }, { from: 10, to: 10 }, { from: -1 }])('refuses %o', (options) => {
    expect(() => randomDelay(options)).toThrow(RangeError);
  });
});
