import type Quill from 'quill/core';
import { type Delta } from 'quill/core';
import { type Range } from 'quill/core/selection';
import Keyboard, { type Context } from 'quill/modules/keyboard';

type Handler = (this: { quill: Quill }, range: Range, context: Context, binding: never) => boolean | void;

/** Items whose number or sign somebody has typed: "2. June" below "1. June". */
const typedItems = new WeakSet<Node>();
/** Those whose words begin with one more: "1. 1. 2027", "1. - 3. March". */
const numberedTwice = new WeakSet<Node>();

const autofill = Keyboard.DEFAULTS.bindings['list autofill'] as { handler: Handler };

/**
 * "- " and "1. " begin a list. Any other number only makes an item where the list would show the same one: who writes
 * "24. December" means a date.
 */
export const listBeginning = {
  // Without the check lists, which documents don't have.
  prefix: /^\s*?(\d+\.|-|\*)$/,
  // "1. What changes" may be a heading.
  format: { header: false },
  handler(this: { quill: Quill }, ...[range, context, binding]: Parameters<Handler>): boolean | void {
    const { quill } = this;
    const [line, offset] = quill.getLine(range.index);
    if (!line || numberedTwice.has(line.domNode)) {
      return true;
    }
    const number = parseInt(context.prefix);
    if (number >= 0 && number !== numberAt(quill, range.index)) {
      if (context.format['list'] === 'ordered' && !context.suffix && isGoingOn(quill, range.index)) {
        quill.formatLine(range.index, 0, { list: null, indent: null }, 'user');
      }
      return true;
    }
    const isText = autofill.handler.call(this, range, context, binding);
    const [item] = quill.getLine(range.index - offset);
    if (item && !isText) {
      typedItems.add(item.domNode);
      quill.once('text-change', ({ ops }: Delta) => {
        if (/^[\d*-]/.test(String(ops.at(-1)?.insert))) {
          numberedTwice.add(item.domNode);
        }
      });
    }
    return isText;
  },
};

/**
 * Whether the list has only gone on by itself below numbers that were typed: "6. January" below "1. January" is none of its
 * items, nor is the "1. Lamp" that begins anew below a photo. In an agenda, whose items are left to the list, and below
 * "1. 24. December", a date is an item.
 */
function isGoingOn(quill: Quill, index: number): boolean {
  const [, offset] = quill.getLine(index);
  const above = linesAbove(quill, index).at(-1)?.domNode;
  if (!above?.matches('li')) {
    return false;
  }
  const isBelowPicture = above !== quill.getLine(index - offset - 1)[0]?.domNode;
  // Most lists begin with a typed number.
  const isNumberTyped = numberAt(quill, index) === 2 || typedItems.has(above);
  // In "1. 1. New Year" the second number is a month.
  return isBelowPicture || (isNumberTyped && !/^(1[3-9]|[23]\d)\./.test(above.textContent));
}

/** The number of an ordered item at this place. */
function numberAt(quill: Quill, index: number): number {
  const depth = Number(quill.getLine(index)[0]?.formats()['indent'] ?? 0);
  let number = 1;
  for (const item of linesAbove(quill, index).reverse()) {
    const { list, indent = 0 } = item.formats();
    if (!list || Number(indent) < depth) {
      break;
    }
    number += list === 'ordered' && indent === depth ? 1 : 0;
  }
  return number;
}

/** Without pictures and videos: the count of a list goes on below them. */
function linesAbove(quill: Quill, index: number) {
  const [, offset] = quill.getLine(index);
  return quill.getLines(0, index - offset).filter(({ domNode }) => !domNode.matches('img, iframe'));
}
