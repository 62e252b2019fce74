import { dayOf, endOfMonth, isoTextOf } from '../date-picker/days';

/** Days are written here as "yyyy-MM-dd". In other patterns, too, the letters y, M and d each stand for a digit. */
const DAY = 'yyyy-MM-dd';
const SLOT = /[yMd]/;
const FIELDS = /y+|M+|d+/g;

type Field = 'y' | 'M' | 'd';

/** A day in the way of a pattern; nothing for a text that is no day. */
export function formatDay(text: string | undefined, pattern: string): string | undefined {
  const day = parseDay(text ?? '', DAY);
  if (!day) {
    return undefined;
  }
  const [y, M, d] = day.split('-').map(Number);
  return pattern.replace(FIELDS, (field) => {
    const digits = `${{ y, M, d }[field[0] as Field]}`.padStart(field.length, '0');
    return field === 'yy' ? digits.slice(-2) : digits;
  });
}

/** The day that a text in the way of a pattern means; nothing when it isn't complete, or there is no such day. */
export function parseDay(text: string, pattern: string): string | undefined {
  const hasShape =
    text.length === pattern.length &&
    [...pattern].every((letter, index) =>
      SLOT.test(letter) ? /\d/.test(text[index]!) : letter === text[index],
    );
  if (!hasShape) {
    return undefined;
  }
  const today = new Date();
  const day = { y: today.getFullYear(), M: today.getMonth() + 1, d: today.getDate() };
  for (const { 0: field, index } of pattern.matchAll(FIELDS)) {
    const number = Number(text.slice(index, index + field.length));
    // Two digits mean the nearest of the years that end so.
    const century = field === 'yy' ? 100 * Math.round((today.getFullYear() - number) / 100) : 0;
    day[field[0] as Field] = century + number;
  }
  if (!pattern.includes('d')) {
    day.d = Math.min(day.d, endOfMonth(dayOf(day.y, day.M - 1, 1)).getUTCDate());
  }
  const found = formatNumbers(day);
  return isoTextOf(dayOf(day.y, day.M - 1, day.d)) === found ? found : undefined;
}

const formatNumbers = ({ y, M, d }: Record<Field, number>) =>
  [`${y}`.padStart(4, '0'), `${M}`.padStart(2, '0'), `${d}`.padStart(2, '0')].join('-');

/**
 * Leaves a text its digits, and puts between them what the pattern has there. What follows the last digit comes with it
 * while one types; one who deletes would never get past it.
 */
export function maskDay(text: string, pattern: string, isTyping: boolean): string {
  const digits = text.match(/\d/g) ?? [];
  let masked = '';
  for (const letter of digits.length > 0 ? pattern : '') {
    const isSlot = SLOT.test(letter);
    if (digits.length === 0 && (isSlot || !isTyping)) {
      break;
    }
    masked += isSlot ? digits.shift() : letter;
  }
  return masked;
}
