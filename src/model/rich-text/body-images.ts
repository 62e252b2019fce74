import { type FormattedBodyDTO } from '@kavo/core-api/rich-text.dto';
import { buildImageSrcSet } from '../attachments/src-set';
import { readAll } from '../read-all';
import { readId, readText } from '../read-field';
import { type FormattedBody, type RichTextOp } from './formatted-body';

/**
 * A stored document with an address for each of its pictures; `mediaPath` tells where the server keeps them. Without
 * a document the plain text is shown.
 */
export function withImageUrls(
  ops: FormattedBodyDTO | null | undefined,
  mediaPath: (imageId: string) => string,
): FormattedBody | undefined {
  const document = Array.isArray(ops) ? readAll(ops, (op) => readOp(op, mediaPath)) : [];
  return document.length > 0 ? document : undefined;
}

function readOp(op: FormattedBodyDTO[number], mediaPath: (imageId: string) => string): RichTextOp {
  const { insert, attributes } = op;
  if (typeof insert === 'string') {
    const text = { insert: readText(insert) };
    return attributes === null ? text : { ...op, ...text };
  }
  if (typeof insert !== 'object') {
    throw new TypeError('A piece of a document is neither text nor medium');
  }
  if (insert.image) {
    const id = readId(insert.image.id);
    return { insert: { image: { id, url: buildImageSrcSet(mediaPath(id)).x500 } } };
  }
  return op;
}
