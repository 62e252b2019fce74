import { type en } from './tables/en';

type KeysOf<Group> = {
  [Name in keyof Group & (string | number)]: Group[Name] extends string
    ? `${Name}`
    : `${Name}.${KeysOf<Group[Name]>}`;
}[keyof Group & (string | number)];

/** The dotted key of a text, such as "GLOBAL.SAVE". */
export type TextKey = KeysOf<typeof en>;

declare const translated: unique symbol;

/** A text that has been looked up already; whoever takes a key may take it too, and shows it as it is. */
export type TranslatedText = string & { [translated]: true };

/** What is shown where both may come. */
export type Text = TextKey | TranslatedText;

export type TextParams = Record<string, string | number | null | undefined>;
