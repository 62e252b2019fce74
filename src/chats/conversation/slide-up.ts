const DISTANCE = 44;
const DURATION = 150;

/** Lets messages make room for a new one below them. */
export function slideUp(messages: Iterable<Element>): void {
  if (!matchMedia('(prefers-reduced-motion: reduce)').matches) {
    for (const message of messages) {
      message.animate([{ translate: `0 ${DISTANCE}px` }, { translate: 'none' }], {
        duration: DURATION,
        easing: 'ease-out',
      });
    }
  }
}
