/**
 * Work that can wait until the first screen stands: after a moment without work, or two seconds at most. Safari has no
 * idle callbacks, so there it takes the given time.
 */
export function whenIdle(inSafari = 500): Promise<void> {
  return new Promise((resolve) => {
    if ('requestIdleCallback' in window) {
      requestIdleCallback(() => resolve(), { timeout: 2000 });
    } else {
      setTimeout(resolve, inSafari);
    }
  });
}
