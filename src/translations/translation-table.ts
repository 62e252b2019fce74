import { type en, type NotYetTranslated } from './tables/en';

type Name = string | number;
type Kept<N, Gap> = `${N & Name}` extends Gap ? never : N;
type Below<N, Gap> = Gap extends `${N & Name}.${infer Rest}` ? Rest : never;

type Less<Group, Gap> = {
  readonly [N in keyof Group as Kept<N, Gap>]: Group[N] extends string
    ? string
    : Less<Group[N], Below<N, Gap>>;
};

/** Every key of the English table. */
export type CompleteTable = Less<typeof en, never>;

/**
 * The texts of one language, without those that are new. A language that leaves more to English names them, single
 * keys or whole groups: `TranslationTable<'FEEDBACK.form' | 'ADMIN_DASHBOARD.CONFIGURATION'>`.
 */
export type TranslationTable<Gap extends string = never> = Less<typeof en, Gap | NotYetTranslated>;
