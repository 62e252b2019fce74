import { plainLetters } from '@kavo/platform/text/plain-letters';
import { type WordPredicate } from '@kavo/platform/text/word-filter';
import { type GroupMember } from './group';

const matches =
  (textOf: (user: GroupMember) => string | null | undefined): WordPredicate<GroupMember> =>
  (user, word) =>
    plainLetters(textOf(user) ?? '').includes(word);

/** Finds members by their names, department or role. */
export const userSearchMatchers: readonly WordPredicate<GroupMember>[] = [
  matches(({ firstName }) => firstName),
  matches(({ lastName }) => lastName),
  matches(({ profile }) => profile.department),
  matches(({ role }) => role),
];
