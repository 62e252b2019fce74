import { Pipe, type PipeTransform } from '@angular/core';
import { browserLanguage } from './choose-language';

const PATTERN = /^(\d+)\D(\d+)-(\d+)$/;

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
    const [, wholeDigits = 1, leastDecimals = 0, mostDecimals = 2] = PATTERN.exec(pattern)?.map(Number) ?? [];
    return new Intl.NumberFormat(browserLanguage(), {
      minimumIntegerDigits: wholeDigits,
      minimumFractionDigits: leastDecimals,
      maximumFractionDigits: mostDecimals,
    }).format(number);
  }
}
