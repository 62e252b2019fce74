const KEY = 'history entry';
/** So many entries a browser keeps; from then on the length tells nothing. */
const MOST_ENTRIES = 50;

/** The login takes the page's entry in the browser's history, and gives back an empty one. */
export function keepHistoryEntry(): void {
  sessionStorage.setItem(KEY, JSON.stringify({ state: history.state as unknown, length: history.length }));
}

/** What the entry held; nothing where somebody has filled in the login, which then lies behind the page. */
export function getKeptHistoryEntry(): unknown {
  const { state, length } = JSON.parse(sessionStorage.getItem(KEY) ?? '{}') as {
    state?: unknown;
    length?: number;
  };
  return length === history.length && length < MOST_ENTRIES ? state : null;
}
