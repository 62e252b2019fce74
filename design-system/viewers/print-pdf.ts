import { type PDFDocumentProxy } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { drawPage } from './draw-page';

const DOTS_PER_INCH = 150;
const POINTS_PER_INCH = 72;

/** Prints every page in its own size, from a document of their pictures that nobody sees. */
export async function printPdf(pdf: PDFDocumentProxy, title: string, signal: AbortSignal): Promise<void> {
  const { frame, paper, printer } = await openPaper();
  const pictures: string[] = [];
  const remove = () => {
    frame.remove();
    pictures.forEach((address) => URL.revokeObjectURL(address));
  };
  signal.addEventListener('abort', remove);
  printer.addEventListener('afterprint', remove);
  try {
    // The document may have been closed before there was paper.
    signal.throwIfAborted();
    paper.title = title;
    const style = paper.createElement('style');
    style.textContent = 'body { margin: 0 } img { display: block; break-after: page }';
    paper.head.append(style);
    for (let number = 1; number <= pdf.numPages; number++) {
      const page = await pdf.getPage(number);
      const image = paper.createElement('img');
      image.src = await drawPicture(page);
      pictures.push(image.src);
      await image.decode();
      const { width, height } = page.getViewport({ scale: 1 });
      // A picture only a little higher than its sheet would take a second one.
      image.style = `page: page-${number}; width: ${width}pt; height: ${height}pt`;
      style.textContent += `@page page-${number} { size: ${width}pt ${height}pt; margin: 0 }`;
      paper.body.append(image);
    }
  } catch (error) {
    remove();
    throw error;
  }
  printer.print();
}

async function openPaper() {
  const frame = document.createElement('iframe');
  // Some browsers print nothing of a frame that is not displayed at all.
  frame.style = 'position: fixed; inset: 0 auto auto 0; width: 1px; height: 1px; border: 0; opacity: 0';
  frame.ariaHidden = 'true';
  frame.tabIndex = -1;
  frame.srcdoc = '<!doctype html>';
  await new Promise((resolve) => {
    frame.addEventListener('load', resolve, { once: true });
    document.body.append(frame);
  });
  return { frame, paper: frame.contentDocument!, printer: frame.contentWindow! };
}

async function drawPicture(page: Parameters<typeof drawPage>[0]): Promise<string> {
  const canvas = document.createElement('canvas');
  await drawPage(page, canvas, DOTS_PER_INCH / POINTS_PER_INCH, 'print');
  const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve));
  if (!picture) {
    throw new Error('A page is too large to be printed');
  }
  return URL.createObjectURL(picture);
}
