import { Injectable } from '@angular/core';
import { type Text, type TextParams, type TranslatedText } from './text-key';

/** Looks texts up in the language of the page, which holds as long as the page. */
@Injectable({ providedIn: 'root' })
export class TextService {
  private tables: object[] = [];

  /** The first table that has a text gives it. */
  use(...tables: object[]): void {
    this.tables = tables;
  }

  /** Params take the places of the names in double braces. What is no key comes back as it is. */
  get(key: Text, params: TextParams = {}): TranslatedText {
    const path = key.split('.');
    const text = this.tables.map((table) => textAt(table, path)).find(Boolean) ?? key;
    return text.replace(/{{\s?(\w+)\s?}}/g, (place, name: string) =>
      String(name in params ? params[name] : place),
    ) as TranslatedText;
  }
}

function textAt(table: object, path: string[]): string | undefined {
  const entry = path.reduce<unknown>(
    (group, name) => (group as Record<string, unknown> | undefined)?.[name],
    table,
  );
  return typeof entry === 'string' ? entry : undefined;
}
