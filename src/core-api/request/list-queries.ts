import { type ReactionTypeCoreApiModel } from '../reaction.dto';

/** One page of a list that can be read in both directions. */
export type Page = [count: number, before?: string | number | null, after?: string | number | null];
export const PAGE = ['count', 'before?', 'after?'];

/** One page of people whose names match all the given words. */
export type People = [count: number, after?: string | null, orderBy?: string, searchStrings?: string[]];
export const PEOPLE = ['count', 'after?', 'orderBy?', 'searchStrings*'];

export type Members = [...People, filter?: string, adminsFirst?: boolean];
export const MEMBERS = [...PEOPLE, 'filter?', 'adminsFirst?'];

/** Those who reacted to something, in one way or in any. */
export type ReactingUsers = [
  count: number,
  reactionType?: ReactionTypeCoreApiModel | null,
  after?: string | null,
  orderBy?: string,
  searchStrings?: string[],
];
export const REACTING_USERS = ['reactionType?', ...PEOPLE];
