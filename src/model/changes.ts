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

/** A record that is saved as a whole, as somebody has left it and as it was before. */
export interface RecordEdit<T> {
  /** Missing in what an earlier version has stored. */
  before?: T;
  changes: T;
}

/** The newest record with this edit. Of fields that belong together, all are changed with the first. */
export function applyEdit<T extends object>(
  newest: T,
  { before, changes }: RecordEdit<T>,
  together: readonly (keyof T)[][],
): T {
  if (!before) {
    return changes;
  }
  return {
    ...keepChanges(newest, before, changes),
    ...Object.fromEntries(changedWith(before, changes, together).map((field) => [field, changes[field]])),
  };
}

/** An earlier edit without what a later one has written over; nothing if that is all of it. */
export function leftOf<T extends object>(
  former: RecordEdit<T>,
  later: RecordEdit<T>,
  together: readonly (keyof T)[][],
): RecordEdit<T> | undefined {
  const nothing = {} as T;
  const [before, beforeLater] = [former.before ?? nothing, later.before ?? nothing];
  const written: PropertyKey[] = [
    ...Object.keys(changesOf(beforeLater, later.changes)),
    ...changedWith(beforeLater, later.changes, together),
  ];
  const isReplaced = (field: keyof T) => {
    const [held, changed] = [before[field], former.changes[field]];
    if (!Array.isArray(held) || !Array.isArray(changed) || together.flat().includes(field)) {
      return written.includes(field);
    }
    // Lists are saved entry by entry: the later edit has saved only what it has changed itself.
    const lists = [beforeLater[field] ?? [], later.changes[field]] as [unknown[], unknown[]];
    const taken = keepEntries(held, ...lists);
    return deepEqual(keepEntries(taken, held, changed), taken);
  };
  const fields = Object.keys(changesOf(before, former.changes)) as (keyof T)[];
  const replaced = fields.filter(isReplaced);
  if (replaced.length === fields.length) {
    return undefined;
  }
  if (!former.before || replaced.length === 0) {
    return former;
  }
  const reset = Object.fromEntries(replaced.map((field) => [field, before[field]]));
  return { before, changes: { ...former.changes, ...reset } };
}

/** All fields of the groups of which one has changed. */
function changedWith<T extends object>(before: T, changes: T, together: readonly (keyof T)[][]): (keyof T)[] {
  const touched = changesOf(before, changes);
  return together.filter((group) => group.some((field) => field in touched)).flat();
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
