/*
 * Runs moveItem over lists written as strings, in which each letter is the id of one item, and
 * compares the order that comes out.
 */
import { moveItem } from './moved-items';

// First row: without D the list is CAB, A stands at 1, so D goes in at 2 and gives CADB.
it.each([
  ['behind its neighbour, wherever that is now', 'CABD', { id: 'D', above: 'A', below: 'B' }, 'CADB'],
  ['to the top', 'ABC', { id: 'C', below: 'A' }, 'CAB'],
  ['above the other neighbour, where the first has gone', 'BCD', { id: 'D', above: 'A', below: 'B' }, 'DBC'],
  ['nowhere without neighbours', 'CD', { id: 'D', above: 'A', below: 'B' }, 'CD'],
  ['nowhere once it is deleted', 'AB', { id: 'D', above: 'A', below: 'B' }, 'AB'],
])('moves an item %s', (_, list, move, moved) => {
  const items = [...list].map((id) => ({ id }));
  expect(moveItem(items, move).map(({ id }) => id)).toEqual([...moved]);
});
