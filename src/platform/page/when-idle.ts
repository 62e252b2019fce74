/** Work that can wait until the first screen stands: after a moment without work, or two seconds at most. */
export function whenIdle(): Promise<void> {
  return new Promise((resolve) => {
    if ('requestIdleCallback' in window) {
      requestIdleCallback(() => resolve(), { timeout: 2000 });
    } else {
      // Safari has no idle callbacks.
      setTimeout(resolve, 500);
    }
  });
}
