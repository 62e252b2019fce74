/**
 * Reloads the page, but never twice in a row for the same thing: what a reload did not mend the first time, it
 * will not mend by being repeated. Answers whether the page is reloading.
 */
export function reloadOnce(reason: string, subject: string): boolean {
  const key = `reloaded for ${reason}`;
  if (sessionStorage.getItem(key) === subject) {
    return false;
  }
  sessionStorage.setItem(key, subject);
  location.reload();
  return true;
}
