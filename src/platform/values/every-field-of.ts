/** For an object that is written field by field: one that its record gets later, even an optional one, cannot be forgotten. */
export type EveryFieldOf<T> = Record<keyof T, unknown>;
