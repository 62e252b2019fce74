import { createCanvas } from './create-canvas';
import { loadImage } from './load-image';
import { readFileAsDataUrl } from './read-file';

/** One picture, encoded as a file and as an address. */
export interface OrientedImage {
  blob: Blob;
  dataUrl: string;
}

const LEAST_LONG_EDGE = 1920;
const SCALE_FACTORS = [1 / 8, 1 / 4, 1 / 3, 1 / 2];

/** Redraws a picture upright and, when it is large, smaller. */
export async function drawOrientedImage(
  address: string,
  orientation: number,
  quality = 1,
  type = 'image/jpeg',
): Promise<OrientedImage> {
  const image = await loadImage(address).catch((error: unknown) => {
    console.warn('An image could not be loaded for drawing', error);
    throw error;
  });
  const { naturalWidth, naturalHeight } = image;
  const factor = uploadScaleFactor(naturalWidth, naturalHeight);
  const width = Math.floor(naturalWidth * factor);
  const height = Math.floor(naturalHeight * factor);
  const isLyingDown = orientation >= 5 && orientation <= 8;

  const { canvas, context } = createCanvas(isLyingDown ? height : width, isLyingDown ? width : height);
  context.fillStyle = '#FFFFFF';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.setTransform(...orientationTransform(orientation, width, height));
  context.drawImage(image, 0, 0, width, height);
  const blob = await encode(canvas, type, quality);
  return { blob, dataUrl: await readFileAsDataUrl(blob) };
}

/** Simple fractions keep the picture sharp; the long edge never falls below 1920 pixels. */
export function uploadScaleFactor(width: number, height: number): number {
  return SCALE_FACTORS.find((factor) => Math.max(width, height) * factor >= LEAST_LONG_EDGE) ?? 1;
}

/** The canvas transform that sets a picture of the given size upright. */
export function orientationTransform(
  orientation: number,
  width: number,
  height: number,
): [number, number, number, number, number, number] {
  switch (orientation) {
    case 2:
      return [-1, 0, 0, 1, width, 0];
    case 3:
      return [-1, 0, 0, -1, width, height];
    case 4:
      return [1, 0, 0, -1, 0, height];
    case 5:
      return [0, 1, 1, 0, 0, 0];
    case 6:
      return [0, 1, -1, 0, height, 0];
    case 7:
      return [0, -1, -1, 0, height, width];
    case 8:
      return [0, -1, 1, 0, 0, width];
    default:
      return [1, 0, 0, 1, 0, 0];
  }
}

function encode(canvas: HTMLCanvasElement, type: string, quality: number): Promise<Blob> {
  return new Promise((resolve, reject) => {
    canvas.toBlob(
      (blob) => (blob ? resolve(blob) : reject(new Error(`The picture cannot be encoded as ${type}`))),
      type,
      quality,
    );
  });
}
