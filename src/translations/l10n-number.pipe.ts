import { Pipe, type PipeTransform } from '@angular/core';
import { browserLanguage } from './choose-language';

const PATTERN = /^(\d+)\D(\d+)-(\d+)$/;

/** Slow to make; every post needs one. */
const formats = new Map<string, Intl.NumberFormat>();

/**
 * Writes a number as the browser's language does, also one without a table of texts. The pattern names the least
 * whole digits, the least and the most decimals. What is no number comes back unchanged.
 */
@Pipe({ name: 'l10nNumber' })
export class L10nNumberPipe implements PipeTransform {
  transform<T>(value: T, pattern = '1.0-2'): T | string {
    const number = typeof value === 'string' && value.trim() ? Number(value) : value;
    if (typeof number !== 'number' || Number.isNaN(number)) {
      return value;
    }
    return formatOf(browserLanguage(), pattern).format(number);
  }
}

function formatOf(language: string, pattern: string): Intl.NumberFormat {
  const key = `${language} ${pattern}`;
  let format = formats.get(key);
  if (!format) {
    const [, wholeDigits = 1, leastDecimals = 0, mostDecimals = 2] = PATTERN.exec(pattern)?.map(Number) ?? [];
    format = new Intl.NumberFormat(language, {
      minimumIntegerDigits: wholeDigits,
      minimumFractionDigits: leastDecimals,
      maximumFractionDigits: mostDecimals,
    });
    formats.set(key, format);
  }
  return format;
}
