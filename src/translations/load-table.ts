import { type KnownLanguage } from './available-languages';
import { type CompleteTable, type TranslationTable } from './translation-table';

/** What is read from a table directly, without the screens' fallback for single texts. */
type LoadedTable = Pick<TranslationTable<string>, 'iOS' | 'kavoWeb' | 'MAINTENANCE'> & {
  /** New ones may be missing. */
  SIGN_IN: Partial<CompleteTable<string>['SIGN_IN']>;
};

type LoadTable = () => Promise<LoadedTable>;

const english: LoadTable = async () => (await import('./tables/en')).en;

/** Each table is a code piece of its own. */
export const tables: Record<KnownLanguage, LoadTable> = {
  ar: async () => (await import('./tables/ar')).ar,
  da: async () => (await import('./tables/da')).da,
  de: async () => (await import('./tables/de')).de,
  el: async () => (await import('./tables/el')).el,
  en: english,
  es: async () => (await import('./tables/es')).es,
  fr: async () => (await import('./tables/fr')).fr,
  hr: async () => (await import('./tables/hr')).hr,
  hu: async () => (await import('./tables/hu')).hu,
  it: async () => (await import('./tables/it')).it,
  mk: async () => (await import('./tables/mk')).mk,
  nl: async () => (await import('./tables/nl')).nl,
  pl: async () => (await import('./tables/pl')).pl,
  pt: async () => (await import('./tables/pt')).pt,
  ro: async () => (await import('./tables/ro')).ro,
  ru: async () => (await import('./tables/ru')).ru,
  sk: async () => (await import('./tables/sk')).sk,
  sl: async () => (await import('./tables/sl')).sl,
  sr: async () => (await import('./tables/sr')).sr,
  sv: async () => (await import('./tables/sv')).sv,
  tr: async () => (await import('./tables/tr')).tr,
  zh: async () => (await import('./tables/zh')).zh,
  // Some phones say these; all that is read of them is what the shell's own dialogs show.
  ku: english,
  mo: english,
};

/** Gives English for a language whose table does not exist or cannot be fetched; fails only if English fails too. */
export async function loadTable(language: string): Promise<LoadedTable> {
  const load = (tables as Partial<Record<string, LoadTable>>)[language];
  if (load && load !== english) {
    try {
      return await load();
    } catch (error) {
      console.warn(`[Translations] could not load the texts of "${language}"`, error);
    }
  }
  return english();
}
