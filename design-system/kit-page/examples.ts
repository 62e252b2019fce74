/** Markup, or a function that fills the container it gets, where the element takes objects or is asked to do something. */
type Content = string | ((container: HTMLElement) => void);

/** An example that keeps something closed at first. */
interface ClosedExample {
  content: Content;
  /** Opens it, once the elements in the container are ready. */
  open: (container: HTMLElement) => unknown;
}

/** What the kit page shows of an element, under a title. */
export type Examples = Record<string, Content | ClosedExample>;

/** One piece of markup for each of the values. */
export function each<Value>(values: readonly Value[], markup: (value: Value) => string): string {
  return values.map(markup).join('');
}

/** The address of a drawn picture of this size. */
export const picture = (width: number, height: number): string =>
  `data:image/svg+xml,${encodeURIComponent(`
    <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 16 16" width="${width}" height="${height}" preserveAspectRatio="none">
      <rect width="16" height="16" fill="#7fae5a"/><circle cx="5" cy="5" r="3" fill="#e0a84e"/>
      <path d="M0 16L6 8L10 12L13 9L16 12V16Z" fill="#2f6f4f"/>
    </svg>`)}`;
