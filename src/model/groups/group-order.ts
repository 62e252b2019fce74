import { type Group } from './group';

/** Sorts the list itself, whatever the case of the names. */
export function sortGroupsByName<T extends Pick<Group, 'name'>>(groups: T[]): T[] {
  return groups.sort((a, b) => a.name.localeCompare(b.name));
}

/** Sorts the list itself: the group with the newest post first, groups without a known place last. */
export function sortGroupsBySortIndex<T extends Pick<Group, 'sortIndex'>>(groups: T[]): T[] {
  const time = ({ sortIndex }: T) => sortIndex?.getTime() ?? -1;
  return groups.sort((a, b) => time(b) - time(a));
}
