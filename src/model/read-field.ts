/*
 * What a field of the server holds, whatever its type promises. A record lives without most of its fields, so a value of
 * another type counts as missing; only what a record cannot be told apart or put in order by throws.
 */

/** For dates that nobody sees. */
export const EPOCH = new Date(0);

export function readId(value: unknown): string {
  if (typeof value !== 'string' || !value) {
    throw new TypeError('A record has no id');
  }
  return value;
}

/** A place among others, or a moment in milliseconds since 1970. */
export function readPlace(value: unknown): number {
  if (typeof value !== 'number' || !Number.isFinite(value)) {
    throw new TypeError('A record has no place among the others');
  }
  return value;
}

export function readDate(value: unknown, fallback?: Date): Date {
  return new Date(readPlace((parseDate(value) ?? fallback)?.getTime()));
}

/** The moment that an ISO 8601 text names, where there is one. */
export function parseDate(value: unknown): Date | undefined {
  const date = typeof value === 'string' ? new Date(value) : undefined;
  return date && !Number.isNaN(date.getTime()) ? date : undefined;
}

/*
 * No language has as many marks on one letter, or as long words. Browsers take a time for them that grows with the square of
 * their length: such a text would freeze every page that shows it.
 */
const HEAP_OF_MARKS = /([\p{Mark}\p{Emoji_Modifier}]{30})[\p{Mark}\p{Emoji_Modifier}]+/gu;
/** Of letters that are joined, or in scripts that keep no words apart: for each of its lines, a browser looks through all the rest. */
const WORD =
  /[\p{Script_Extensions=Arabic}\p{Script=Nko}\p{Script=Thai}\p{Script=Lao}\p{Script=Khmer}\p{Script=Myanmar}]+/gu;
const LONGEST_WORD = 1000;
const PARTS_OF_WORD = new RegExp(`.{1,${LONGEST_WORD}}\\p{Mark}*`, 'gu');
const ZERO_WIDTH_SPACE = '\u200b';
/** From right-to-left to left-to-right. Browsers take many seconds to order a text that turns all the time. */
const RIGHT_TO_LEFT =
  '\u0590-\u065f\u066a-\u06ef\u06fa-\u08ff\ufb1d-\ufdff\ufe70-\ufefc\u{10800}-\u{10fff}\u{1e800}-\u{1efff}';
const TURN = new RegExp(`[${RIGHT_TO_LEFT}](?=[^${RIGHT_TO_LEFT}])|\\p{Bidi_Control}`, 'gu');
const NOT_READ = /[^\p{Letter}\p{Number}\p{Bidi_Control}]+/gu;
const MOST_TURNS = 5000;
const LEFT_TO_RIGHT = '\u202d';
/** Takes 200 of the longest emoji. */
const LONGEST_NAME = 2500;

export function readText(value: unknown): string {
  return typeof value === 'string'
    ? inFewDirections(value)
        .replace(HEAP_OF_MARKS, '$1')
        .replace(WORD, (word) =>
          word.length > LONGEST_WORD ? word.match(PARTS_OF_WORD)!.join(ZERO_WIDTH_SPACE) : word,
        )
    : '';
}

function inFewDirections(text: string): string {
  const turns = text.length > MOST_TURNS ? text.replace(NOT_READ, '').match(TURN) : null;
  return turns && turns.length > MOST_TURNS
    ? text.replace(/\p{Bidi_Control}/gu, '').replace(/^/gm, LEFT_TO_RIGHT)
    : text;
}

/** A title or a name, which may stand in each row of a list. Some come with a blank in front, which would pass for the initial. */
export function readName(value: unknown): string {
  return readText(value).slice(0, LONGEST_NAME).trim();
}

/** Keeps apart what is null and what was left out. */
export function readOptionalText(value: unknown, read = readText): string | null | undefined {
  return typeof value === 'string' ? read(value) : value === null ? null : undefined;
}

export function readCount(value: unknown): number {
  return typeof value === 'number' && Number.isFinite(value) ? value : 0;
}
