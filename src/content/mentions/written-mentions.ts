import { type Mention } from '@kavo/model/mentions/mention';
import { type RichTextOp } from '@kavo/model/rich-text/formatted-body';
import { isUuid } from '@kavo/platform/text/uuid';

/** Mentions of one person that touch are one run of an editor's document. */
const REPEATED_NAME = /^(@.+?)\1*$/s;

/** The people whom a run of an editor's document names. */
export function mentionsOf(op: RichTextOp): Mention[] {
  const id = op.attributes?.link;
  if (typeof id !== 'string' || !isUuid(id)) {
    return [];
  }
  const text = textOf(op);
  const name = REPEATED_NAME.exec(text)?.[1] ?? text;
  return Array.from({ length: text.length / name.length }, () => ({ id, name }));
}

export const textOf = ({ insert }: RichTextOp) => (typeof insert === 'string' ? insert : '');
