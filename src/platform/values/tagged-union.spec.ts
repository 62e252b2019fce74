import { createTagConstructor, createTagMatcher } from './tagged-union';

type Socket =
  { readonly tag: 'open'; readonly path: string } | { readonly tag: 'closed'; readonly code: number };

describe('tagged unions', () => {
  const closed = createTagConstructor<Socket>()('closed')({ code: 1006 });
  const matcher = createTagMatcher<Socket>();

  it.each([
    ['its tag', matcher('closed'), true],
    ['another tag', matcher('open'), false],
    ['a predicate that says no', matcher('closed', ({ code }) => code < 1000), false],
    ['a predicate that says nothing', matcher('closed', () => undefined), true],
  ])('matches a record by %s: %s', (_, test, expected) => {
    expect(test(closed)).toBe(expected);
  });
});
