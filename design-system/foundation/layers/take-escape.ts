/**
 * Whether a key closes this layer: one press of Escape closes one layer, the innermost. It is not for layers either when it
 * ends the composing of a character.
 */
export function takeEscape(event: KeyboardEvent): boolean {
  if (event.code !== 'Escape' || event.defaultPrevented || event.isComposing) {
    return false;
  }
  event.preventDefault();
  return true;
}
