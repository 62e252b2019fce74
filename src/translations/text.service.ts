import { Injectable } from '@angular/core';
import { type AvailableLanguage } from './available-languages';
import { type CountForms, formFor } from './count-forms';
import {
  type CountedTextKey,
  type CountedTextParams,
  type Text,
  type TextParams,
  type TranslatedText,
} from './text-key';

/** Looks texts up in the language of the page, which holds as long as the page. */
@Injectable({ providedIn: 'root' })
export class TextService {
  private tables: [language: string, table: object][] = [];

  /** The first table that has a text gives it. */
  use(tables: Partial<Record<AvailableLanguage, object>>): void {
    this.tables = Object.entries(tables);
  }

  /** Params take the places of the names in double braces. What is no key comes back as it is. */
  get(key: Text, params?: TextParams): TranslatedText;
  get(key: CountedTextKey, params: CountedTextParams): TranslatedText;
  get(key: string, params: TextParams = {}): TranslatedText {
    const path = key.split('.');
    const text =
      this.tables.map(([language, table]) => textAt(path, table, language, params['count'])).find(Boolean) ??
      key;
    return text.replace(/{{\s?(\w+)\s?}}/g, (place, name: string) =>
      String(name in params ? params[name] : place),
    ) as TranslatedText;
  }
}

function textAt(
  path: string[],
  table: object,
  language: string,
  count: TextParams[string],
): string | undefined {
  const entry = path.reduce<unknown>(
    (group, name) => (group as Record<string, unknown> | undefined)?.[name],
    table,
  );
  if (typeof entry === 'string') {
    return entry;
  }
  return entry && typeof count === 'number' ? formFor(count, entry as CountForms<'en'>, language) : undefined;
}
