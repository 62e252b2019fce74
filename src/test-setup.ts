// jsdom has no database and no media queries, and our code looks for both while it loads.
import 'fake-indexeddb/auto';
import { vi } from 'vitest';

window.matchMedia ??= (media) =>
  Object.assign(new EventTarget(), { media, matches: false }) as unknown as MediaQueryList;

// Node has storages of its own by now, which hide those of the page.
const { window: page } = (globalThis as unknown as { jsdom: { window: Window & typeof globalThis } }).jsdom;
for (const name of ['localStorage', 'sessionStorage', 'Storage'] as const) {
  Object.defineProperty(globalThis, name, { configurable: true, writable: true, value: page[name] });
}

// The second that it waits otherwise is not enough for a machine that does other things as well.
const { waitFor } = vi;
vi.waitFor = (callback, options) =>
  waitFor(callback, typeof options === 'number' ? options : { timeout: 30_000, ...options });
