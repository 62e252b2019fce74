const made = new Map<string, number>();

/** An id for an element that another one names: no two of a page are the same, however many are made at once. */
export function uniqueId(purpose: string): string {
  const number = (made.get(purpose) ?? 0) + 1;
  made.set(purpose, number);
  return `${purpose}-${number}`;
}
