import { getProfileField, type User } from '@kavo/model/users/user';
import { plainLetters } from '@kavo/platform/text/plain-letters';
import { createListFilter } from '@kavo/platform/text/word-filter';

type Listed = User & { role?: string };

const contains = (text: string | null | undefined, word: string) => plainLetters(text ?? '').includes(word);

/** People in whom every word of the term is found, in whatever field. */
export const filterUsersBySearchTerm: <Item extends Listed>(users: Item[], term: string) => Item[] =
  createListFilter<Listed>([
    (user, word) => 'firstName' in user && contains(user.firstName, word),
    (user, word) => 'lastName' in user && contains(user.lastName, word),
    (user, word) => contains(getProfileField('department')(user), word),
    ({ role }, word) => contains(role, word),
  ]) as <Item extends Listed>(users: Item[], term: string) => Item[];
