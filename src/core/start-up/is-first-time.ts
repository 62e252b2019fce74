const keyOf = (deed: string, subject: string) => `${deed} for ${subject}`;

/**
 * Whether this tab does something for the first time for the same subject, or this device where `storage` is that of all
 * tabs. What loads the page anew asks before: what it did not mend the first time, it will not mend by being repeated.
 */
export function isFirstTime(deed: string, subject: string, storage = sessionStorage): boolean {
  const key = keyOf(deed, subject);
  const isFirst = storage.getItem(key) === null;
  storage.setItem(key, 'true');
  return isFirst;
}

/** It has been mended: the next time is a first one. */
export function forgetFirstTime(deed: string, subject: string): void {
  sessionStorage.removeItem(keyOf(deed, subject));
}
