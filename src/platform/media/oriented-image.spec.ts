import { orientationTransform, uploadScaleFactor } from './oriented-image';

describe('orientationTransform', () => {
  // Where the corners of a picture, 30 wide and 20 high, are drawn: its top left and its bottom right one.
  it.each([
    { orientation: 1, topLeft: [0, 0], bottomRight: [30, 20] },
    { orientation: 2, topLeft: [30, 0], bottomRight: [0, 20] },
    { orientation: 3, topLeft: [30, 20], bottomRight: [0, 0] },
    { orientation: 4, topLeft: [0, 20], bottomRight: [30, 0] },
    { orientation: 5, topLeft: [0, 0], bottomRight: [20, 30] },
    { orientation: 6, topLeft: [20, 0], bottomRight: [0, 30] },
    { orientation: 7, topLeft: [20, 30], bottomRight: [0, 0] },
    { orientation: 8, topLeft: [0, 30], bottomRight: [20, 0] },
    { orientation: -1, topLeft: [0, 0], bottomRight: [30, 20] },
  ])('sets a picture of orientation $orientation upright', ({ orientation, topLeft, bottomRight }) => {
    const [a, b, c, d, e, f] = orientationTransform(orientation, 30, 20);
    const drawnAt = (x: number, y: number) => [a * x + c * y + e, b * x + d * y + f];

    expect(drawnAt(0, 0)).toEqual(topLeft);
    expect(drawnAt(30, 20)).toEqual(bottomRight);
  });
});

describe('uploadScaleFactor', () => {
  it.each([
    [1920, 1080, 1],
    [2000, 3000, 1],
    [4032, 3024, 1 / 2],
    [3000, 6000, 1 / 3],
    [8000, 6000, 1 / 4],
    [20000, 100, 1 / 8],
  ])('scales %i × %i by %f', (width, height, factor) => {
    expect(uploadScaleFactor(width, height)).toBe(factor);
  });
});
