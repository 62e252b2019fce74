/*
 * Tables of edits to one small record check how changes are told apart, merged and written over.
 * changesOf finds the fields that differ from `before`, keepChanges lays them over a newer record,
 * and leftOf compares an earlier edit with a later one. The cases start from the same `before` and
 * name just the fields that depart from it.
 */
import { changesOf, keepChanges, leftOf } from './changes';

interface Party {
  title: string;
  end?: Date;
  guests: string[];
  files: { id: string; name: string }[];
}

/**
 * Months count from 0, so date(1) is 1 July 2026. Each call makes a new object, which lets a case
 * tell equal dates from identical ones.
 */
const date = (day: number) => new Date(2026, 6, day);
/**
 * Entries are matched by id, so file('y', 'renamed') is still the entry y, though its value
 * differs.
 */
const file = (id: string, name = id) => ({ id, name });
const before: Party = {
  title: 'Party',
  end: date(1),
  guests: ['a', 'b', 'c'],
  files: [file('x'), file('y')],
};

// The columns after the name are written, newest and expected. In the case of one out and one in,
// b leaves ['theirs', 'b', 'c'] because the editor lacks it, and 'mine' goes behind c, its nearest
// neighbour before it that is still there.
it.each<[string, Partial<Party>, Partial<Party>, Partial<Party>]>([
  ['nothing: all follows the record', {}, { title: 'Fête', guests: [] }, { title: 'Fête', guests: [] }],
  ['the title: the rest follows', { title: 'Ball' }, { end: date(2) }, { title: 'Ball', end: date(2) }],
  ['the same as somebody else: it stays', { title: 'Ball' }, { title: 'Fête' }, { title: 'Ball' }],
  ['a date to none', { end: undefined }, { end: date(2) }, { end: undefined }],
  ['only the object of a date', { end: date(1) }, { end: date(2) }, { end: date(2) }],
  ['a list alone: it stays as written', { guests: ['c', 'a'] }, {}, { guests: ['c', 'a'] }],
  [
    'entries: one out and one in, others likewise',
    { guests: ['a', 'c', 'mine'] },
    { guests: ['theirs', 'b', 'c'] },
    { guests: ['theirs', 'c', 'mine'] },
  ],
  [
    'the text of an entry, which keeps its place',
    { guests: ['a', 'B', 'c'] },
    { guests: ['a', 'b', 'c', 'd'] },
    { guests: ['a', 'B', 'c', 'd'] },
  ],
  [
    'an entry behind one that is gone',
    { guests: ['a', 'b', 'c', 'mine'] },
    { guests: ['a', 'b'] },
    { guests: ['a', 'b', 'mine'] },
  ],
  [
    'files, one of which has arrived already',
    { files: [file('y'), file('z')] },
    { files: [file('x'), file('y', 'renamed'), file('z', 'stored'), file('theirs')] },
    { files: [file('y', 'renamed'), file('z', 'stored'), file('theirs')] },
  ],
])('somebody has changed %s', (_, written, newest, expected) => {
  expect(keepChanges({ ...before, ...newest }, before, { ...before, ...written })).toEqual({
    ...before,
    ...newest,
    ...expected,
  });
});

it('names the changed fields only, one that was emptied too', () => {
  expect(changesOf(before, { ...before, title: 'Ball', end: undefined, guests: [...before.guests] })).toEqual(
    {
      title: 'Ball',
      end: undefined,
    },
  );
});

// The last column is what remains of the former edit, undefined for nothing. With ['a'] against
// ['a', 'b', 'c', 'd'], taking out b and c would still change the later list, so the edit stays;
// ['a', 'b'] against ['a', 'b', 'd'] would change nothing.
it.each<[string, Partial<Party>, Partial<Party>, Partial<Party> | undefined]>([
  ['the same field once more', { title: 'Ball' }, { title: 'Fête' }, undefined],
  ['another field', { title: 'Ball' }, { guests: [] }, { title: 'Ball' }],
  ['one of two fields', { title: 'Ball', guests: [] }, { title: 'Fête' }, { guests: [] }],
  ['a field that is changed together with it', { title: 'Ball' }, { end: date(2) }, undefined],
  [
    'a list to which only the former has added',
    { files: [file('z')] },
    { files: [file('x')] },
    { files: [file('z')] },
  ],
  [
    'a list from which only the former has taken',
    { guests: ['a'] },
    { guests: ['a', 'b', 'c', 'd'] },
    { guests: ['a'] },
  ],
  ['a list in the same way', { guests: ['a', 'b'] }, { guests: ['a', 'b', 'd'] }, undefined],
])('a later edit of %s leaves of a former one what it has not written over', (_, former, later, left) => {
  // Both edits hold whole records, so a field that a case leaves out equals `before` and counts as
  // unchanged.
  const edit = (changes: Partial<Party>) => ({ before, changes: { ...before, ...changes } });
  expect(leftOf(edit(former), edit(later), [['title', 'end']])).toEqual(left && edit(left));
});
