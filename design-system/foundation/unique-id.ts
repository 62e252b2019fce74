let made = 0;

/** An id for an element that another one names: no two of a page are the same, however many are made at once. */
export const uniqueId = (purpose: string): string => `${purpose}-${made++}`;
