import { type en } from './tables/en';

type Name = string | number;
type Kept<N, Gap> = `${N & Name}` extends Gap ? never : N;
type Below<N, Gap> = Gap extends `${N & Name}.${infer Rest}` ? Rest : never;

type Less<Group, Gap> = {
  readonly [N in keyof Group as Kept<N, Gap>]: Group[N] extends string
    ? string
    : Less<Group[N], Below<N, Gap>>;
};

/**
 * The texts of one language: every key of the English table. A language that leaves some to English names them,
 * single keys or whole groups: `TranslationTable<'FEEDBACK.form' | 'ADMIN_DASHBOARD.CONFIGURATION'>`.
 */
export type TranslationTable<Gap extends string = never> = Less<typeof en, Gap>;
