import { BlockEmbed } from 'quill/blots/block';
import type Quill from 'quill/core';

/**
 * Where a picture or video goes that is meant for this place. Among the words of an item, or right behind them, it would make
 * another item of what follows: it goes below them, and below those that are there.
 */
export function embedPlace(quill: Quill, index: number): number {
  const [line, offset] = quill.getLine(index);
  if (!line?.domNode.matches('li') || !offset) {
    return index;
  }
  let below = index - offset + line.length();
  while (quill.getLine(below)[0] instanceof BlockEmbed) {
    below++;
  }
  // Nothing can stand below the last line: one goes on with the next item.
  return Math.min(below, quill.getLength() - 1);
}
