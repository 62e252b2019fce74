/**
 * One part of an address, whatever the text holds: it can neither add another part, nor lead up as ".." does, nor fail
 * for half a pictograph.
 */
export function encodeSegment(text: string): string {
  const encoded = encodeURIComponent(text.replace(/\p{Surrogate}/gu, '\uFFFD'));
  return /^\.{1,2}$/.test(encoded) ? '_' : encoded;
}
