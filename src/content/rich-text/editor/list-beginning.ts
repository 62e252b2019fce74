import type Quill from 'quill/core';
import { type Range } from 'quill/core/selection';
import Keyboard, { type Context } from 'quill/modules/keyboard';

type Handler = (this: { quill: Quill }, range: Range, context: Context, binding: never) => boolean | void;

/** Items that had their number already when somebody typed it: "2. June" below "1. June". */
const typedNumbers = new WeakSet<Node>();

/** Items that begin with a typed number or sign. What follows it belongs to the words: "1. 1. 2027", "1. - 3. March". */
const begunItems = new WeakSet<Node>();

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
    const [line, offset] = this.quill.getLine(range.index);
    if (!line || begunItems.has(line.domNode)) {
      return true;
    }
    const number = parseInt(context.prefix);
    const isText = number >= 0 && number !== numberAt(this.quill, range.index);
    if (
      isText &&
      context.format['list'] === 'ordered' &&
      !context.suffix &&
      isGoingOn(this.quill, range.index)
    ) {
      this.quill.formatLine(range.index, 0, { list: null, indent: null }, 'user');
    }
    if (isText || autofill.handler.call(this, range, context, binding)) {
      return true;
    }
    typedNumbers.add(line.domNode);
    const [item] = this.quill.getLine(range.index - offset);
    if (item) {
      begunItems.add(item.domNode);
    }
  },
};

/**
 * Whether the list has only gone on by itself below numbers that were typed: "6. January" below "1. January" is none of its
 * items, nor is the "1. Lamp" that begins anew below a photo. In an agenda, whose items are left to the list, and below
 * "1. 24. December", but not below "1. 1. 2027", a date is an item.
 */
function isGoingOn(quill: Quill, index: number): boolean {
  const [, offset] = quill.getLine(index);
  const lines = quill.getLines(0, index - offset).map(({ domNode }) => domNode);
  const above = lines.findLast((line) => !line.matches('img, iframe'));
  if (!above?.matches('li')) {
    return false;
  }
  const isBelowPicture = above !== lines.at(-1);
  // Most lists begin with a typed number.
  const isNumberTyped = numberAt(quill, index) === 2 || typedNumbers.has(above);
  return isBelowPicture || (isNumberTyped && !/^\d+\.\s*[^\d\s]/.test(above.textContent));
}

/** The number of an ordered item at this place. The count goes on below pictures. */
function numberAt(quill: Quill, index: number): number {
  const [line, offset] = quill.getLine(index);
  const depth = Number(line?.formats()['indent'] ?? 0);
  let number = 1;
  const above = quill.getLines(0, index - offset).filter(({ domNode }) => !domNode.matches('img, iframe'));
  for (const item of above.reverse()) {
    const { list, indent = 0 } = item.formats();
    if (!list || Number(indent) < depth) {
      break;
    }
    number += list === 'ordered' && indent === depth ? 1 : 0;
  }
  return number;
}
