import { type KnownLanguage } from '@kavo/translations/available-languages';
import { formFor } from '@kavo/translations/count-forms';
import { ar } from './ar';
import { da } from './da';
import { de } from './de';
import { el } from './el';
import { en, type PushTextKey, type PushTexts, type StackedTextKey } from './en';
import { es } from './es';
import { fr } from './fr';
import { hr } from './hr';
import { hu } from './hu';
import { it } from './it';
import { ku } from './ku';
import { mk } from './mk';
import { mo } from './mo';
import { nl } from './nl';
import { pl } from './pl';
import { pt } from './pt';
import { ro } from './ro';
import { ru } from './ru';
import { sk } from './sk';
import { sl } from './sl';
import { sr } from './sr';
import { sv } from './sv';
import { tr } from './tr';
import { zh } from './zh';

const texts: Record<KnownLanguage, PushTexts<string>> = {
  ar,
  da,
  de,
  el,
  en,
  es,
  fr,
  hr,
  hu,
  it,
  ku,
  mk,
  mo,
  nl,
  pl,
  pt,
  ro,
  ru,
  sk,
  sl,
  sr,
  sv,
  tr,
  zh,
};

/** A text in the browser's language, which need not be one that the page offers. */
export function pushText(key: PushTextKey): string;
export function pushText(key: StackedTextKey, count: number): string;
export function pushText(key: PushTextKey | StackedTextKey, count = 1): string {
  const language = navigator.language.split('-')[0]?.toLowerCase() ?? '';
  const table = (texts as Partial<Record<string, PushTexts<string>>>)[language];
  return table ? formFor(count, table[key], language) : en[key];
}
