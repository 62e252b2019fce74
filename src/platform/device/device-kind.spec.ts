import { isMobileDevice } from './device-kind';

describe('isMobileDevice', () => {
  const mac =
    'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 Version/17.4 Safari/605.1.15';
  const linux = 'Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36 Chrome/126.0 Safari/537.36';

  it.each([
    [
      'a phone',
      'Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148',
      5,
      true,
    ],
    [
      'an Android tablet',
      'Mozilla/5.0 (Linux; Android 14; SM-X910) AppleWebKit/537.36 Chrome/126.0 Safari/537.36',
      5,
      true,
    ],
    ['an iPad that reports itself as a Mac', mac, 5, true],
    ['a Mac', mac, 0, false],
    [
      'a laptop with a touch screen',
      'Mozilla/5.0 (Windows NT 10.0; Win64; x64) Chrome/126.0 Safari/537.36',
      10,
      false,
    ],
    ['a large Android tablet that reports itself as a Linux computer', linux, 5, true, 'coarse'],
    ['a Linux laptop with a touch screen', linux, 10, false],
  ])('judges %s', (_, userAgent, maxTouchPoints, expected, pointer = 'fine') => {
    vi.stubGlobal('navigator', { userAgent, maxTouchPoints });
    vi.stubGlobal('matchMedia', (query: string) => ({ matches: query === `(pointer: ${pointer})` }));

    expect(isMobileDevice()).toBe(expected);
  });
});
