/**
 * The classes of counts that a language tells apart, beside "other", by the names of `Intl.PluralRules`: after 2 to 4
 * and 22 to 24, Polish has another form than after 5. Where none is named, it is "one".
 */
type Classes = {
  ar: 'zero' | 'one' | 'two' | 'few' | 'many';
  hr: 'one' | 'few';
  pl: 'one' | 'few';
  ro: 'one' | 'few';
  ru: 'one' | 'few';
  sk: 'one' | 'few';
  sl: 'one' | 'two' | 'few';
  sr: 'one' | 'few';
};

/** A text in a form for each class of counts. */
export type CountForms<Language extends string> = Record<
  'other' | (Language extends keyof Classes ? Classes[Language] : 'one'),
  string
>;

/** A text that goes with a count; where the language can do with one form, only that. */
export type CountedText<Language extends string> = string | CountForms<Language>;

type AnyForms = Partial<Record<Intl.LDMLPluralRule, string>> & { other: string };

/** The form for a count. */
export function formFor(count: number, text: string | AnyForms, language: string): string {
  return typeof text === 'string' ? text : (text[new Intl.PluralRules(language).select(count)] ?? text.other);
}

/** Some texts have a key for one and a key for more; these name the right one: `COMMENT.comments.${oneOrMany(count)}`. */
export const oneOrMany = (count: number) => (count === 1 ? '1' : 'n');
export const noneOneOrMany = (count: number) => (count === 0 ? '0' : oneOrMany(count));
export const zeroOneOrOther = (count: number) => (count === 0 ? 'zero' : count === 1 ? 'one' : 'other');
