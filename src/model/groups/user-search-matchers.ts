import { inText, type WordPredicate } from '@kavo/platform/text/word-filter';
import { type NormalUser } from '../users/user';

/** Of a deleted user there is nothing to be found by. */
type Person = Partial<Omit<NormalUser, 'status'>>;

/** Finds people by their names or department. */
export const userSearchMatchers: readonly WordPredicate<Person>[] = [
  inText(({ firstName }) => firstName),
  inText(({ lastName }) => lastName),
  inText(({ profile }) => profile?.department),
];
