/**
 * For fields with `autofocus`, once they have loaded: browsers heed it only while the page itself loads. An element around the
 * field may still be on its way, and is hidden until the next frame.
 */
export function focusInserted(field: HTMLElement): void {
  if (field.autofocus) {
    requestAnimationFrame(() => field.focus());
  }
}
