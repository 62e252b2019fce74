import { showNotice } from './show-notice';

/** Tells the user that the app could not start, and lets him try again. */
export function showStartError(text?: Parameters<typeof showNotice>[0]['text']): Promise<void> {
  return showNotice({
    text,
    tryAgain: () =>
      // With the origin, for a path that begins with two slashes would name another one.
      location.replace(location.origin + location.pathname + location.search),
  });
}
