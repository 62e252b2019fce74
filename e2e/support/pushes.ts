import { type CDPSession, type Page, type Worker } from '@playwright/test';
import { findBrowsers } from '../../scripts/install.mjs';

/** Only the whole browser has them. For `test.use` at the top of a file. */
export const withNotifications = { launchOptions: { executablePath: findBrowsers().chromium } };

/** What a worker's script finds around it. */
interface WorkerScope extends EventTarget {
  clients: { openWindow: (url: string) => Promise<null> };
  registration: ServiceWorkerRegistration;
  WindowClient: { prototype: { focus: () => Promise<void> } };
  NotificationEvent: new (
    type: string,
    init: { notification: Notification },
  ) => Event & {
    waitUntil: (work: Promise<unknown>) => void;
  };
}

interface ShownNotification {
  title: string;
  body: string;
  tag: string;
}

/**
 * Chromium loses a notification when somebody asks for those on show in the very moment in which it appears. Tests ask
 * much more often than the app does, and wait for each other here.
 */
const LOCK = 'notifications of the test';

/** Delivers push messages to the background worker of an origin, as the browser's push service would. */
export class Pushes {
  private constructor(
    private readonly session: CDPSession,
    private readonly registrationId: string,
    private readonly origin: string,
    readonly worker: Worker,
  ) {}

  /** The page must have registered the worker before, or be about to. */
  static async to(page: Page): Promise<Pushes> {
    const context = page.context();
    const { origin } = new URL(page.url());
    const worker = context.serviceWorkers()[0] ?? (await context.waitForEvent('serviceworker'));
    const session = await context.newCDPSession(page);
    const registered = new Promise<string>((resolve) =>
      session.on('ServiceWorker.workerRegistrationUpdated', ({ registrations }) => {
        const ours = registrations.find(({ scopeURL, isDeleted }) => scopeURL === `${origin}/` && !isDeleted);
        if (ours) {
          resolve(ours.registrationId);
        }
      }),
    );
    await session.send('ServiceWorker.enable');
    await page.evaluate(async () => {
      const { active } = await navigator.serviceWorker.ready;
      while (active?.state !== 'activated') {
        await new Promise((resolve) => active?.addEventListener('statechange', resolve, { once: true }));
      }
    });
    await worker.evaluate((lock) => {
      const { showNotification } = ServiceWorkerRegistration.prototype;
      ServiceWorkerRegistration.prototype.showNotification = async function (...notification) {
        await navigator.locks.request(lock, () => showNotification.apply(this, notification));
      };
    }, LOCK);
    return new Pushes(session, await registered, origin, worker);
  }

  async deliver(data: Record<string, string>): Promise<void> {
    await this.session.send('ServiceWorker.deliverPushMessage', {
      origin: this.origin,
      registrationId: this.registrationId,
      data: JSON.stringify({ data }),
    });
  }
}

export function shownNotifications(page: Page): Promise<ShownNotification[]> {
  return page.evaluate(async (lock) => {
    const registration = await navigator.serviceWorker.ready;
    const notifications = await navigator.locks.request(lock, () => registration.getNotifications());
    return notifications.map(({ title, body, tag }) => ({ title, body, tag }));
  }, LOCK);
}

/**
 * Clicks the notification with this tag. Outside a real click the browser refuses to focus or to open windows, so
 * the worker's wishes are recorded: the addresses it wanted to open, and "focus".
 */
export function clickNotification(worker: Worker, tag: string): Promise<string[]> {
  return worker.evaluate(async (clicked) => {
    const scope = self as unknown as WorkerScope;
    const wishes: string[] = [];
    scope.clients.openWindow = async (url) => {
      wishes.push(url);
      return null;
    };
    scope.WindowClient.prototype.focus = async () => {
      wishes.push('focus');
    };
    const [notification] = await scope.registration.getNotifications({ tag: clicked });
    if (!notification) {
      throw new Error(`No notification has the tag ${clicked}`);
    }
    const event = new scope.NotificationEvent('notificationclick', { notification });
    const work: Promise<unknown>[] = [];
    event.waitUntil = (promise) => void work.push(promise);
    scope.dispatchEvent(event);
    await Promise.all(work);
    return wishes;
  }, tag);
}
