import { userSearchMatchers } from '@kavo/model/groups/user-search-matchers';
import { type User } from '@kavo/model/users/user';
import { createListFilter } from '@kavo/platform/text/word-filter';

/** People in whom every word of the term is found, in whatever field. */
export const filterUsersBySearchTerm = createListFilter(userSearchMatchers) as <Item extends User>(
  users: Item[],
  term: string,
) => Item[];
