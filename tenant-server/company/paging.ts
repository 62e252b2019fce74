import { type CursorDTO } from '../../src/core-api/cursor.dto';
import { type UserDTO } from '../../src/core-api/users/users.dto';
import { plainLetters } from '../../src/platform/text/plain-letters';
import { refuseUnless } from '../http/answer';

export type Page<Entry> = { entries: Entry[]; cursor: CursorDTO };

/** Numbers in a text count as numbers: 10 comes after 9. */
const { compare } = new Intl.Collator('en', { numeric: true });

/**
 * The part of a list that the query asks for by `count`, `before` and `after`, in rising order of the position, which
 * no two entries may share. Without a cursor it is the end of the list (messages, comments, a feed) or its start.
 */
export function pageOf<Entry>(
  list: readonly Entry[],
  query: URLSearchParams,
  positionOf: (entry: Entry) => string | number,
  firstPage: 'start' | 'end',
): Page<Entry> {
  const count = Number(query.get('count') ?? NaN);
  refuseUnless(Number.isInteger(count) && count >= 0, 400, 'A page needs a count');
  const before = query.get('before');
  const after = query.get('after');

  const candidates = list
    .map((entry) => ({ entry, position: String(positionOf(entry)) }))
    .filter(({ position }) => before === null || compare(position, before) < 0)
    .filter(({ position }) => after === null || compare(position, after) > 0)
    .sort((one, other) => compare(one.position, other.position));
  const isBackwards = before !== null || (after === null && firstPage === 'end');
  const start = isBackwards ? Math.max(0, candidates.length - count) : 0;
  const page = candidates.slice(start, start + count);

  return {
    entries: page.map(({ entry }) => entry),
    cursor: {
      before: page[0]?.position,
      after: page.at(-1)?.position,
      has_more: candidates.length > page.length,
    },
  };
}

/** The position in a list that begins with the newest. */
export function newestFirst(date: string, id: string): string {
  return `${Number.MAX_SAFE_INTEGER - Date.parse(date)} ${id}`;
}

/** A page of people by first name, as `searchStrings`, which stand in `textOf`, and `adminsFirst` want them. */
export function pageOfPeople<Person extends { short_user: UserDTO; role?: string | null }>(
  people: readonly Person[],
  query: URLSearchParams,
  textOf: (person: Person) => string = ({ short_user: user }) => nameOf(user),
): Page<Person> {
  const words = query.getAll('searchStrings').map(plainLetters);
  const areAdminsFirst = query.get('adminsFirst') === 'true';
  const rankOf = ({ role }: Person) => (areAdminsFirst && role === 'ADMIN' ? 0 : 1);
  return pageOf(
    people.filter((person) => words.every((word) => plainLetters(textOf(person)).includes(word))),
    query,
    (person) => `${rankOf(person)} ${nameOf(person.short_user)} ${person.short_user.user_id}`,
    'start',
  );
}

export const nameOf = ({ first_name, last_name }: UserDTO) => `${first_name ?? ''} ${last_name ?? ''}`.trim();
