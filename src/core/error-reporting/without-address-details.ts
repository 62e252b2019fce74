/** The last step of an address with its query or fragment, where sign-in codes, tokens and search terms travel. */
const ADDRESS_DETAILS = /(\/[^\s"'<>/?#]*)[?#][^\s"'<>]*/g;

/** A copy of a report in which every address, wherever it stands, has lost its query and fragment. */
export function withoutAddressDetails<T>(report: T): T {
  return strip(report, new Map()) as T;
}

function strip(value: unknown, seen: Map<object, unknown>): unknown {
  if (typeof value === 'string') {
    return value.replace(ADDRESS_DETAILS, '$1');
  }
  if (value === null || typeof value !== 'object' || !(Array.isArray(value) || isPlainRecord(value))) {
    return value;
  }
  if (!seen.has(value)) {
    const copy: unknown[] | Record<string, unknown> = Array.isArray(value) ? [] : {};
    seen.set(value, copy);
    Object.entries(value).forEach(([key, entry]) => {
      (copy as Record<string, unknown>)[key] = strip(entry, seen);
    });
  }
  return seen.get(value);
}

function isPlainRecord(value: object): boolean {
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}
