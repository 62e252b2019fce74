import { deepEqual } from '@kavo/platform/values/deep-equal';

/*
 * An editor holds what somebody has changed, and nothing else: `before` is what the record was when it was last looked
 * at, `written` what stands in the editor. Where both are the same, the newest record counts.
 */

/** The newest record with these changes. */
export function keepChanges<T extends object>(newest: T, before: T, written: T): T {
  const kept = Object.entries(changesOf(before, written)).map(([name, value]: [string, unknown]) => {
    const field = name as keyof T;
    const lists = [newest[field], before[field], value];
    return [name, lists.every(Array.isArray) ? keepEntries(...(lists as Lists)) : value];
  });
  return { ...newest, ...Object.fromEntries(kept) };
}

/** The fields that somebody has changed. */
export function changesOf<T extends object>(before: T, written: T): Partial<T> {
  const changes = Object.entries(written).filter(
    ([field, value]) => !deepEqual(value, before[field as keyof T]),
  );
  return Object.fromEntries(changes) as Partial<T>;
}

type Lists = [newest: unknown[], before: unknown[], written: unknown[]];

/** Of a list, what was taken out is missing and what was added stands behind the same entry as in the editor. */
function keepEntries(...[newest, before, written]: Lists): unknown[] {
  if (deepEqual(newest, before)) {
    return written;
  }
  const kept = newest.filter((entry) => isIn(written, entry) || !isIn(before, entry));
  written.forEach((entry, index) => {
    if (!isIn(before, entry) && !isIn(kept, entry)) {
      const neighbour = written.slice(0, index).findLast((other) => isIn(kept, other));
      kept.splice(kept.findIndex((other) => keyOf(other) === keyOf(neighbour)) + 1, 0, entry);
    }
  });
  return kept;
}

const isIn = (list: readonly unknown[], entry: unknown) =>
  list.some((other) => keyOf(other) === keyOf(entry));

/** Files and people are known by their ids, texts by themselves. */
const keyOf = (entry: unknown) => (entry as { id?: unknown } | undefined)?.id ?? entry;
