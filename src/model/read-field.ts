/*
 * What a field of the server holds, whatever its type promises. A record lives without most of its fields, so a value of
 * another type counts as missing; only what a record cannot be told apart or put in order by throws.
 */

/** For dates that nobody sees. */
export const EPOCH = new Date(0);

export function readId(value: unknown): string {
  if (typeof value !== 'string' || !value) {
    throw new TypeError('A record has no id');
  }
  return value;
}

/** A place among others, or a moment in milliseconds since 1970. */
export function readPlace(value: unknown): number {
  if (typeof value !== 'number' || !Number.isFinite(value)) {
    throw new TypeError('A record has no place among the others');
  }
  return value;
}

export function readDate(value: unknown, fallback?: Date): Date {
  return new Date(readPlace((parseDate(value) ?? fallback)?.getTime()));
}

/** The moment that an ISO 8601 text names, where there is one. */
export function parseDate(value: unknown): Date | undefined {
  const date = typeof value === 'string' ? new Date(value) : undefined;
  return date && !Number.isNaN(date.getTime()) ? date : undefined;
}

export function readText(value: unknown): string {
  return typeof value === 'string' ? value : '';
}

/** Keeps apart what is null and what was left out. */
export function readOptionalText(value: unknown): string | null | undefined {
  return typeof value === 'string' || value === null ? value : undefined;
}

export function readCount(value: unknown): number {
  return typeof value === 'number' && Number.isFinite(value) ? value : 0;
}
