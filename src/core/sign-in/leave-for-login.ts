import { showNotice } from '../start-up/show-notice';

/** Without a network the browser would put an error page of its own in the app's place. */
export async function leaveForLogin(loginUrl: string): Promise<void> {
  if (!navigator.onLine) {
    await new Promise<void>((resolve) => {
      addEventListener('online', () => resolve(), { once: true });
      // Some devices only believe to be offline.
      void showNotice({ text: 'offline', tryAgain: resolve });
    });
  }
  location.replace(loginUrl);
}
