import { calcMediaHeight } from './media-height';

describe('calcMediaHeight', () => {
  it.each([
    { ratio: 2, height: 168.75 },
    { ratio: 1.5, height: 200 },
    { ratio: 1, height: 300 },
    { ratio: NaN, height: 300 },
    { ratio: 0.5, height: 225 },
    { ratio: 1.25, portrait: true, height: 240 },
    { ratio: 0.9, portrait: true, height: 270 },
    { ratio: 0.5, portrait: true, height: 300 },
    { ratio: 0.8, lower: 3 / 4, height: 375 },
    { ratio: 0.5, lower: 3 / 4, height: 400 },
  ])(
    'gives $height for $ratio, portrait $portrait, at least $lower',
    ({ ratio, portrait, lower, height }) => {
      expect(calcMediaHeight(300, ratio, portrait, lower)).toBeCloseTo(height);
    },
  );
});
