import { type FormattedBody, type RichTextOp } from '@kavo/model/rich-text/formatted-body';

/** A shortened plain text ends within these many characters. */
const LONGEST = 400;
const WANTED = 350;
const LINE_WEIGHT = 100;

const CHARACTER_WIDTH = 8;
const SHOWN_LINES = 4;

/** Where a text that is too long may end at the earliest; line breaks weigh as much as the line they end. */
function findCutPosition(
  longest: number,
  wanted: number,
  lineWeight: number,
  text: string,
): number | undefined {
  let weight = 0;
  let position = 0;
  for (const character of text) {
    if (weight < wanted) {
      position += character.length;
    }
    weight += character === '\n' ? lineWeight : character.length;
    if (weight > longest) {
      return position;
    }
  }
  return undefined;
}

/** After a line, a part of a sentence or a word, whichever can be had within the window. */
function findTextBreak(segment: string, window: number): number {
  const lineEnd = segment.indexOf('\n');
  const sentenceEnd = segment.search(/[.,;:?!] /) + 1;
  const wordEnd = segment.search(/\s/);
  const isWithin = (end: number, least: number) => end >= least && end <= window;
  if (isWithin(lineEnd, 0)) {
    return lineEnd;
  }
  return isWithin(sentenceEnd, 1) ? sentenceEnd : isWithin(wordEnd, 0) ? wordEnd : window;
}

/** Moves a cut out of the middle of a character as people see it. */
function wholeCharacters(text: string, end: number): number {
  return end < text.length ? (new Intl.Segmenter().segment(text).containing(end)?.index ?? end) : text.length;
}

export function truncateText(text: string): string {
  const cut = findCutPosition(LONGEST, WANTED, LINE_WEIGHT, text);
  if (cut === undefined) {
    return text;
  }
  const end = cut - 1 + findTextBreak(text.slice(cut - 1, LONGEST), LONGEST - WANTED);
  return `${text.slice(0, wholeCharacters(text, end))}...`;
}

export function isLongText(text: string): boolean {
  return text.length > LONGEST || text.split('\n').length > 3;
}

/** To some three and a half lines of the given width, without pictures. */
export function truncateDocument(body: FormattedBody, width: number, ellipsis: string): FormattedBody {
  const lineLength = Math.floor(width / CHARACTER_WIDTH);
  const longest = SHOWN_LINES * lineLength;
  const wanted = Math.floor(longest - lineLength / 2);
  // Every document ends with a line break.
  const text = body.map(textOf).join('').trimEnd();
  const cut = lineLength ? findCutPosition(longest, wanted, lineLength, text) : undefined;
  if (cut === undefined) {
    return body;
  }
  const end = cut - 1 + findTextBreak(text.slice(cut - 1, longest), longest - wanted);
  if (end >= text.length) {
    return body;
  }
  return cutDocument(body, wholeCharacters(text, end), ellipsis);
}

const textOf = (op: RichTextOp | undefined) => (typeof op?.insert === 'string' ? op.insert : '');
const linesOf = (text: string) => text.split('\n').length;

function cutDocument(body: FormattedBody, end: number, ellipsis: string): FormattedBody {
  const ops: RichTextOp[] = [];
  const more: RichTextOp = { insert: ellipsis, attributes: { color: 'grey' } };
  let left = end;
  let copied = '';
  for (const [index, op] of body.entries()) {
    if (left <= 0) {
      // What follows a line makes it the item of a list.
      if (!op.attributes) {
        ops.push({ insert: '\n' });
      } else if ('list' in op.attributes && linesOf(copied) === linesOf(textOf(body[index - 1]))) {
        ops.push(op);
      }
      break;
    }
    copied = textOf(op).slice(0, left);
    ops.push({ ...op, insert: copied });
    left -= copied.length;
    if (left <= 0) {
      ops.push(...(copied.endsWith('\n') ? [more] : [{ insert: '...' }, more]));
    }
  }
  return ops;
}
