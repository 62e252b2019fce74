import { buildImageSrcSet } from '../attachments/src-set';
import { embedOf, type FormattedBody } from './formatted-body';

/** Gives each picture of a stored document its address; `mediaPath` tells where the server keeps it. */
export function withImageUrls(
  ops: FormattedBody | null | undefined,
  mediaPath: (imageId: string) => string,
): FormattedBody | undefined {
  return ops?.map((op) => {
    const image = embedOf(op)?.image;
    return image
      ? { insert: { image: { id: image.id, url: buildImageSrcSet(mediaPath(image.id)).x500 } } }
      : op;
  });
}
