/** For what many changes ask for at a time: it is done once, in the next frame. */
export function onceAFrame(act: () => void): () => void {
  let isAsked = false;
  return () => {
    if (!isAsked) {
      isAsked = true;
      requestAnimationFrame(() => {
        isAsked = false;
        act();
      });
    }
  };
}
