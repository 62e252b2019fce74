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

/** The address of a document with so many pages, each with its number on it. */
export function pdf(pageCount: number, widthOf: (page: number) => number = () => 612): string {
  const numbers = Array.from({ length: pageCount }, (_, index) => index + 1);
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pageCount} /Kids [${each(numbers, (number) => `${2 * number + 2} 0 R `)}] >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
    ...numbers.flatMap((number) => {
      const text = `BT /F 48 Tf 72 680 Td (Page ${number}) Tj ET`;
      return [
        `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${widthOf(number)} 792] /Resources << /Font << /F 3 0 R >> >> /Contents ${2 * number + 3} 0 R >>`,
        `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
      ];
    }),
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${place}`.padStart(10, '0');
  });
  const size = objects.length + 1;
  file += `xref\n0 ${size}\n0000000000 65535 f \n${each(places, (place) => `${place} 00000 n \n`)}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`;
  return `data:application/pdf;base64,${btoa(file)}`;
}
