/** Whether the browser lets the page keep anything; some people forbid it for all pages. */
export function isStorageAllowed(): boolean {
  try {
    return localStorage.length >= 0;
  } catch {
    return false;
  }
}
