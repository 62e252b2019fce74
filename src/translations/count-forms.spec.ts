import { type AvailableLanguage } from './available-languages';
import { type CountForms, formFor } from './count-forms';

/** The forms that a table must have, each named after the class of counts that it is for. */
const one = { one: 'one', other: 'other' };
const few = { ...one, few: 'few' };
const forms: { [Language in AvailableLanguage]: CountForms<Language> } = {
  ar: { ...few, zero: 'zero', two: 'two', many: 'many' },
  da: one,
  de: one,
  el: one,
  en: one,
  es: one,
  fr: one,
  hr: few,
  hu: one,
  it: one,
  mk: one,
  nl: one,
  // "Other" are fractions here.
  pl: { ...few, other: 'many' },
  pt: one,
  ro: few,
  ru: { ...few, other: 'many' },
  sk: few,
  sl: { ...few, two: 'two' },
  sr: few,
  sv: one,
  tr: one,
  zh: one,
};

describe('formFor', () => {
  it.each(Object.entries(forms))('finds in "%s" a form for each class of counts', (language, text) => {
    const classes = new Intl.PluralRules(language);
    const counts = Array.from({ length: 200 }, (_, count) => count);
    expect(counts.map((count) => formFor(count, text, language))).toEqual(
      counts.map((count) => classes.select(count)),
    );
  });
});
