import { isIosAppOutdated } from './outdated-app';

describe('isIosAppOutdated', () => {
  it.each([
    ['1.58.2', true],
    ['1.58', true],
    ['1.9.10', true],
    ['0.0.0', true],
    ['unknown', true],
    ['1.58.3', false],
    ['1.58.10', false],
    ['1.60', false],
    ['2.0.0', false],
  ])('judges %s: %s', (version, expected) => {
    expect(isIosAppOutdated(version)).toBe(expected);
  });
});
