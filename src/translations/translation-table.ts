import { type CountedText } from './count-forms';
import { type en, type NotYetTranslated } from './tables/en';
import { type EnglishForms } from './text-key';

type Name = string | number;
type Kept<N, Gap> = `${N & Name}` extends Gap ? never : N;
type Below<N, Gap> = Gap extends `${N & Name}.${infer Rest}` ? Rest : never;

type Less<Language extends string, Group, Gap> = {
  readonly [N in keyof Group as Kept<N, Gap>]: Group[N] extends string
    ? string
    : Group[N] extends EnglishForms
      ? CountedText<Language>
      : Less<Language, Group[N], Below<N, Gap>>;
};

/** Every key of the English table. */
export type CompleteTable<Language extends string> = Less<Language, typeof en, never>;

/**
 * The texts of one language, without those that are new. A language that leaves more to English names them, single
 * keys or whole groups: `TranslationTable<'fr', 'FEEDBACK.form' | 'ADMIN_DASHBOARD.CONFIGURATION'>`.
 */
export type TranslationTable<Language extends string, Gap extends string = never> = Less<
  Language,
  typeof en,
  Gap | NotYetTranslated
>;
