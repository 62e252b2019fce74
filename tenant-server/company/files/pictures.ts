import sharp from 'sharp';
import { Refusal, refuseUnless } from '../../http/answer';

type Picture = { type: string; content: Buffer };

/** The same picture, no wider than asked for. A drawing becomes a PNG. */
export async function drawPicture(content: Buffer, width: number): Promise<Picture> {
  refuseUnless(Number.isInteger(width) && width > 0, 400, 'A width is a whole number');
  try {
    const picture = sharp(content).resize({ width, withoutEnlargement: true });
    const { data, info } = await picture.toBuffer({ resolveWithObject: true });
    return { type: `image/${info.format}`, content: data };
  } catch (error) {
    throw new Refusal(415, { error: `This is no picture: ${error}` });
  }
}

/** Nothing for what is no picture, or a broken one: people may send that too. */
export async function sizeOf({ type, content }: Picture): Promise<{ width?: number; height?: number }> {
  if (!type.startsWith('image/')) {
    return {};
  }
  const size = await sharp(content)
    .metadata()
    .catch(() => undefined);
  return { width: size?.width, height: size?.height };
}
