import { type PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs';

/** Draws a page in so many pixels a point, of which a page has 72 an inch. */
export async function drawPage(
  page: PDFPageProxy,
  canvas: HTMLCanvasElement,
  scale: number,
  intent: 'display' | 'print' = 'display',
): Promise<void> {
  const viewport = page.getViewport({ scale });
  canvas.width = Math.floor(viewport.width);
  canvas.height = Math.floor(viewport.height);
  await page.render({ canvas, viewport, intent }).promise;
}
