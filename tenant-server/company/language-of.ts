/*
 * Guesses the language of a text without any service, in two steps. Letters of a telling script
 * decide at once, wherever they stand. Failing that, the text is split into lower-case words, and
 * the language whose list of frequent words is hit most often wins.
 */
import { type LanguageCoreApiModel } from '../../src/core-api/language.dto';

/** Words that are frequent in one of these languages and rare in the others. */
const words: Partial<Record<LanguageCoreApiModel, RegExp>> = {
  EN: /^(the|and|is|are|of|to|we|you|for|it|with|at|this|that|on|from|i|not|who|what|needs|left)$/,
  DE: /^(der|die|das|und|ist|nicht|wir|ihr|ein|eine|für|mit|auf|zu|im|am)$/,
  FR: /^(le|les|et|est|des|nous|vous|pour|une|dans|avec|du|au|sur)$/,
  ES: /^(el|los|las|y|es|para|que|una|por|con|del|hay|muy)$/,
  IT: /^(il|gli|e|è|per|che|di|della|con|sono|non|alle)$/,
  TR: /^(ve|bir|için|bu|var|çok|ile|ben|siz|saat|değil)$/,
  PL: /^(i|w|się|jest|nie|na|z|od|dla|są|proszę|już)$/,
  CS: /^(a|je|se|že|na|v|jsou|pro|od|není|prosím|už)$/,
};

/**
 * The order matters, as the first match wins: Japanese mixes kana with Han characters, and
 * Ukrainian is Cyrillic too, so the narrower test stands before the wider one.
 */
const scripts: [LanguageCoreApiModel, RegExp][] = [
  ['JA', /\p{Script=Hiragana}|\p{Script=Katakana}/u],
  ['ZH', /\p{Script=Han}/u],
  ['EL', /\p{Script=Greek}/u],
  ['UK', /[іїєґ]/i],
  ['RU', /\p{Script=Cyrillic}/u],
];

/** The language that a text seems to be written in. */
export function languageOf(text: string): LanguageCoreApiModel {
  const script = scripts.find(([, pattern]) => pattern.test(text));
  if (script) {
    return script[0];
  }
  const found = text.toLowerCase().match(/\p{L}+/gu) ?? [];
  // The sort is stable, so on a tie the language that stands first in `words` wins: a lone "na"
  // gives PL, not CS.
  const [best] = (Object.entries(words) as [LanguageCoreApiModel, RegExp][])
    .map(([language, pattern]) => ({ language, hits: found.filter((word) => pattern.test(word)).length }))
    .sort((one, other) => other.hits - one.hits);
  return best?.hits ? best.language : 'UNKNOWN';
}
