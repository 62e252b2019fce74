import { IDBFactory } from 'fake-indexeddb';
import { type NotificationData } from './push/notification-data';

type Shown = { title: string; body: string; tag: string; data: NotificationData; close: () => void };

export const ORIGIN = 'https://tenant.test';

/** What a browser lends the worker, for unit tests: notifications, windows, a database, the server's answers. */
export class FakeBrowser {
  readonly location = { origin: ORIGIN };
  readonly indexedDB = new IDBFactory();
  shown: Shown[] = [];
  private readonly windows: object[] = [];

  readonly registration = {
    showNotification: (title: string, options: Omit<Shown, 'title' | 'close'>): Promise<void> => {
      const notification = { ...options, title, close: () => this.remove(notification) };
      this.shown = [...this.shown.filter(({ tag }) => tag !== options.tag), notification];
      return Promise.resolve();
    },
    getNotifications: ({ tag }: { tag?: string }): Promise<Shown[]> =>
      Promise.resolve(this.shown.filter((notification) => !tag || notification.tag === tag)),
  };

  readonly clients = {
    matchAll: () => Promise.resolve(this.windows),
    openWindow: vi.fn().mockResolvedValue(null),
  };

  /** Puts itself in the place of the worker's globals until the test ends. */
  constructor(readonly fetch: (url: string, request: RequestInit) => Promise<Response>) {
    vi.stubGlobal('self', this);
    vi.stubGlobal('indexedDB', this.indexedDB);
    vi.stubGlobal('fetch', fetch);
    vi.stubGlobal('navigator', { language: 'en-US' });
  }

  /** Fills the database as the page does. */
  store(values: Record<string, unknown>): Promise<void> {
    return new Promise((resolve) => {
      const request = this.indexedDB.open('kavo-keyvalue-db', 10);
      request.onupgradeneeded = () => {
        const table = request.result.createObjectStore('generalPurpose', { keyPath: 'key' });
        Object.entries(values).forEach(([key, value]) => table.put({ key, value }));
      };
      request.onsuccess = () => {
        request.result.close();
        resolve();
      };
    });
  }

  /** A page of the app that was loaded elsewhere and has come to this path since. */
  openPage(
    path: string,
    visibilityState: DocumentVisibilityState = 'hidden',
    frameType: FrameType = 'top-level',
  ) {
    const received = vi.fn();
    const postMessage = (message: { type: string }, [port]: MessagePort[] = []) =>
      message.type === 'GET_ADDRESS' ? port?.postMessage(ORIGIN + path) : received(message);
    const page = {
      url: `${ORIGIN}/#loaded`,
      frameType,
      visibilityState,
      postMessage,
      received,
      focus: vi.fn(),
    };
    this.windows.push(page);
    return page;
  }

  /** A window that answers nothing. */
  openServerPage(path: string): void {
    this.windows.push({ url: ORIGIN + path, visibilityState: 'hidden', postMessage: () => undefined });
  }

  private remove(notification: Shown): void {
    this.shown = this.shown.filter((other) => other !== notification);
  }
}

/** Hands an event to its handler and waits for the work that keeps the worker alive. */
export async function dispatch<T extends ExtendableEvent>(
  handler: (event: T) => void,
  event: Partial<T>,
): Promise<void> {
  let work: Promise<unknown> | undefined;
  const waitUntil = (promise: Promise<unknown>) => (work = promise);
  handler({ ...event, waitUntil } as unknown as T);
  await work;
}

/** A token that is valid for so many seconds, signed by nobody. */
export function tokenFor(seconds: number, claims: object = {}): string {
  const exp = Math.ceil(Date.now() / 1000) + seconds;
  const bytes = new TextEncoder().encode(JSON.stringify({ ...claims, exp }));
  const base64 = btoa(String.fromCharCode(...bytes)).replace(/=+$/, '');
  return `head.${base64.replaceAll('+', '-').replaceAll('/', '_')}.signature`;
}
