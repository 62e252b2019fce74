import { createCanvas } from './create-canvas';
import { loadImage } from './load-image';

/** A still of an image, or the empty text when there is none to be had. */
export async function imageToJpegDataUrl(address: string): Promise<string> {
  try {
    const image = await loadImage(address);
    const { canvas, context } = createCanvas(image.naturalWidth, image.naturalHeight);
    // What is transparent would turn black.
    context.fillStyle = '#FFFFFF';
    context.fillRect(0, 0, canvas.width, canvas.height);
    context.drawImage(image, 0, 0);
    return canvas.toDataURL('image/jpeg');
  } catch {
    return '';
  }
}
