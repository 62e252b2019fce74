/**
 * Whether a key closes this layer. One press of Escape closes one layer, the innermost, and none when it only ends the
 * composing of a character.
 */
export function takeEscape(event: KeyboardEvent): boolean {
  if (event.code !== 'Escape' || event.isComposing) {
    return false;
  }
  event.stopPropagation();
  // Or the browser would close its own dialog around the layer.
  event.preventDefault();
  return true;
}
