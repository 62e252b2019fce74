import { deepEqual } from '@kavo/platform/values/deep-equal';
import { type SurveyChoice } from './posts/post';
import { type ReactionCount } from './reactions';

export type Records<T> = Partial<Record<string, T>>;

type AskedRecord<T> = Partial<T> & {
  /** The fields that a write on its way changes. */
  underWay?: readonly PropertyKey[];
};

/** What was held when something was asked for. Nobody changes it, so it goes along with the actions of the answer. */
export type Asked<T> = Records<AskedRecord<T>>;

/*
 * An answer knows nothing of what has happened since it was asked for. So the state of that moment is noted, and of the
 * answer only that is taken which nobody has changed here meanwhile.
 */

/** To be called before a request. `own` names the fields that a write on its way changes: the answer may not have it. */
export function note<T extends object>(
  held: Records<T>,
  own: (id: string) => readonly (keyof T)[] = () => [],
): Asked<T> {
  return Object.fromEntries(
    Object.entries(held).map(([id, record]) => {
      const underWay = own(id);
      return [id, underWay.length > 0 && record ? { ...record, underWay } : record];
    }),
  );
}

/** The record as it is to be: a held one itself where nothing is new, so that it is not drawn again. */
export function takeAnswer<T extends object>(now: T | undefined, answer: T, asked?: AskedRecord<T>): T {
  if (!now) {
    return answer;
  }
  const news = Object.entries(answer).filter(
    ([field, value]) =>
      asked &&
      Object.hasOwn(asked, field) === Object.hasOwn(now, field) &&
      asked[field as keyof T] === now[field as keyof T] &&
      !deepEqual(value, now[field as keyof T]) &&
      (!asked.underWay?.includes(field) || deepEqual(ownPart(value), ownPart(now[field as keyof T]))),
  );
  return news.length > 0 ? { ...now, ...Object.fromEntries(news) } : now;
}

/** The ids of a list, newest first: what came in since it was asked for stays, what went away since stays away. */
export function takeIds(
  now: readonly string[],
  answer: readonly string[],
  asked: readonly string[],
): string[] {
  const held = new Set(now);
  const formerly = new Set(asked);
  const answered = new Set(answer);
  return [
    ...now.filter((id) => !formerly.has(id) && !answered.has(id)),
    ...[...answered].filter((id) => held.has(id) || !formerly.has(id)),
  ];
}

/** All records of a list that comes as a whole: one that is missing in the answer is gone. */
export function takeAll<T extends { id: string }>(
  now: Records<T>,
  answer: readonly T[],
  asked: Asked<T>,
): T[] {
  const answered = new Map(answer.map((record) => [record.id, record]));
  return takeIds(Object.keys(now), [...answered.keys()], Object.keys(asked)).flatMap((id) => {
    const record = answered.get(id);
    return (record ? takeAnswer(now[id], record, asked[id]) : now[id]) ?? [];
  });
}

/**
 * Of reactions and votes the own ones, of all else the whole. An answer that has the same knows of the write on its way, or
 * does not differ by it.
 */
function ownPart(value: unknown): unknown {
  return Array.isArray(value)
    ? value.flatMap((entry: Partial<ReactionCount & SurveyChoice>) =>
        entry.byActor === undefined && entry.checked === undefined
          ? entry
          : entry.byActor || entry.checked
            ? (entry.reactionType ?? entry.id)
            : [],
      )
    : value;
}
