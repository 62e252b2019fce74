import { nextZoom } from './zoom';

it.each([
  [1, 125, 75],
  [1.1, 150, 100],
  [0.2, 50, 25],
  [3.7, 400, 350],
  [4, 400, 350],
  [5, 400, 400],
])('from a factor of %f zooms in to %i and out to %i percent', (factor, larger, smaller) => {
  expect([nextZoom(factor, 'in'), nextZoom(factor, 'out')]).toEqual([larger, smaller]);
});
