let locks = 0;
let former = { overflow: '', paddingRight: '' };

/** Stops the page behind a layer from scrolling, until all who asked for that have released it. */
export function lockScrolling(): () => void {
  const { style, clientWidth } = document.documentElement;
  if (locks++ === 0) {
    former = { overflow: style.overflow, paddingRight: style.paddingRight };
    // The scrollbar goes; the page stays as wide as it was.
    style.paddingRight = `${innerWidth - clientWidth}px`;
    style.overflow = 'hidden';
  }
  let isReleased = false;
  return () => {
    if (!isReleased && --locks === 0) {
      Object.assign(style, former);
    }
    isReleased = true;
  };
}
