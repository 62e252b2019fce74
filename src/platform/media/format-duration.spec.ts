import { formatDuration } from './format-duration';

describe('formatDuration', () => {
  it.each([
    [59.5, '1:00'],
    [65.4, '1:05'],
    [3600, '60:00'],
  ])('writes %s seconds as %s', (seconds, text) => {
    expect(formatDuration(seconds)).toBe(text);
  });
});
