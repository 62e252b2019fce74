export { uniqueId as createUniqueSvgId } from '@kavo/platform/page/unique-id';

/**
 * Refers to an element of the page from a `filter` or `clip-path`. A fragment alone always means the page itself, whatever
 * its base address. With a path before it, the next navigation would make it another page, which the browser then loads.
 */
export function svgFragmentUrl(id: string): string {
  return `url(#${id})`;
}
