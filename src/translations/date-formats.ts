import { formatDate } from '@angular/common';
import { chooseLanguage } from './choose-language';

/** How dates are written, in one place for all screens. */
const formats = {
  /** 08:05 */
  time: 'HH:mm',
  /** 24.07 */
  shortDay: 'dd.MM',
  /** 24.07.26 */
  day: 'dd.MM.yy',
  /** 24.07.26, 08:05 */
  dayAndTime: 'dd.MM.yy, HH:mm',
  /** 24. July, in English July 24. */
  longDay: { en: 'MMMM d.', other: 'd. MMMM' },
  /** 24. July 2026, in English July 24. 2026 */
  longDayAndYear: { en: 'MMMM d. yyyy', other: 'd. MMMM yyyy' },
  /** 24. July, 08:05 */
  dayMonthAndTime: 'dd. MMMM, HH:mm',
  /** Jul 24, 2026, as the language has it */
  medium: 'mediumDate',
} as const;

export type DateFormat = keyof typeof formats;

let language: string | undefined;

/** In the local time of the device and the language of the page. */
export function writeDate(date: Date | string | number, format: DateFormat): string {
  language ??= chooseLanguage();
  const pattern: string | { en: string; other: string } = formats[format];
  return formatDate(
    date,
    typeof pattern === 'string' ? pattern : pattern[language === 'en' ? 'en' : 'other'],
    language,
  );
}
