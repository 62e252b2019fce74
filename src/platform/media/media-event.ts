/** Waits for an event of an image or video; fails when the element reports an error first. */
export function mediaEvent(element: HTMLImageElement | HTMLVideoElement, name: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const onError = (event: Event) => reject(new Error('The media cannot be loaded', { cause: event }));
    element.addEventListener(name, () => resolve(), { once: true });
    element.addEventListener('error', onError, { once: true });
  });
}
