/*
 * Tests how lists are cut into pages, first with plain numbers that are their own positions, then
 * with people, whose position is made of rank, name and id. The cases cover both directions, both
 * kinds of first page and the cursor that leads on to the next one.
 */
import { describe, expect, it } from 'vitest';
import { pageOf, pageOfPeople } from './paging';
import { ada, ben, carla, deniz } from './users/users.demo';

describe('paging', () => {
  // Out of order, and from 8 to 12, so that sorting as plain text, with 10 before 9, would fail.
  const list = [12, 9, 10, 8, 11];

  // The columns are the first page, the query, the entries and `has_more`. Take `before=11` with a
  // count of 2: 8, 9 and 10 are left, the last two are given, and 8 makes `has_more` true. A count
  // of 0 gives no entries and no cursors, but still tells that there are some.
  it.each([
    ['end', 'count=2', [11, 12], true],
    ['end', 'count=2&before=11', [9, 10], true],
    ['end', 'count=2&before=9', [8], false],
    ['end', 'count=5&after=9', [10, 11, 12], false],
    ['start', 'count=2', [8, 9], true],
    ['start', 'count=3&after=9', [10, 11, 12], false],
    ['start', 'count=0', [], true],
    ['end', 'count=0', [], true],
  ] as const)('from the %s, %s gives %j', (firstPage, query, entries, hasMore) => {
    const page = pageOf(list, new URLSearchParams(query), (each) => each, firstPage);
    expect(page.entries).toEqual(entries);
    expect(page.cursor).toEqual({
      before: entries[0]?.toString(),
      after: entries.at(-1)?.toString(),
      has_more: hasMore,
    });
  });

  it('refuses a query without a count', () => {
    expect(() => pageOf(list, new URLSearchParams(), (each) => each, 'end')).toThrow('400');
  });

  it('finds people by all words, and puts administrators first when asked', () => {
    // A role of MEMBER, null or none must all rank the same, behind ADMIN.
    const people = [
      { short_user: deniz, role: 'ADMIN' },
      { short_user: carla, role: 'MEMBER' },
      { short_user: ben, role: null },
      { short_user: ada },
    ];
    const find = (query: string) => {
      const { entries, cursor } = pageOfPeople(people, new URLSearchParams(query));
      return { names: entries.map(({ short_user: user }) => user.first_name), cursor };
    };
    expect(find('count=9').names).toEqual(['Ada', 'Ben', 'Carla', 'Deniz']);
    // Both words have to occur, in whatever order and case.
    expect(find('count=9&searchStrings=oZ&searchStrings=den').names).toEqual(['Deniz']);

    const first = find('count=2&adminsFirst=true');
    expect(first.names).toEqual(['Deniz', 'Ada']);
    // The cursor is a position with spaces in it, so it has to be encoded to come back unchanged.
    const after = encodeURIComponent(first.cursor.after ?? '');
    expect(find(`count=2&adminsFirst=true&after=${after}`).names).toEqual(['Ben', 'Carla']);
  });
});
