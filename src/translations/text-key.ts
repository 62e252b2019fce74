import { type CountForms } from './count-forms';
import { type en } from './tables/en';

/** Forms by count, in place of a text; a group of texts for none, one and more is none. */
export type EnglishForms = CountForms<'en'> & { zero?: never };

type KeysOf<Entry, Group> = {
  [Name in keyof Group & (string | number)]: Group[Name] extends Entry
    ? `${Name}`
    : Group[Name] extends string | EnglishForms
      ? never
      : `${Name}.${KeysOf<Entry, Group[Name]>}`;
}[keyof Group & (string | number)];

/** The dotted key of a text, such as "GLOBAL.SAVE". */
export type TextKey = KeysOf<string, typeof en>;

/** The key of a text whose form depends on a count, which has to be given with it. */
export type CountedTextKey = KeysOf<EnglishForms, typeof en>;

declare const translated: unique symbol;

/** A text that has been looked up already; whoever takes a key may take it too, and shows it as it is. */
export type TranslatedText = string & { [translated]: true };

/** What is shown where both may come. */
export type Text = TextKey | TranslatedText;

export type TextParams = Record<string, string | number | null | undefined>;

export type CountedTextParams = TextParams & { count: number };
