import { tables } from './load-table';
import { en } from './tables/en';

/** Every text by its dotted key. */
function textsOf(group: object, path = ''): [key: string, text: string][] {
  return Object.entries(group).flatMap(([name, entry]: [string, object | string]) =>
    typeof entry === 'string' ? [[path + name, entry]] : textsOf(entry, `${path}${name}.`),
  );
}

/** What a caller fills in and what a page renders, wherever the language puts it. */
function fixedPartsOf(text = ''): object {
  return {
    placeholders: [...text.matchAll(/{{\s?(\w+)\s?}}/g)].map(([, name]) => name).sort(),
    markup: [...new Set(text.match(/<[^>]+>/g))].sort(),
  };
}

describe('translation tables', () => {
  const english = new Map(textsOf(en));

  it.each(Object.entries(tables))('"%s" has the placeholders and the markup of English', async (_, load) => {
    const texts = textsOf(await load());
    const parts = texts.map(([key, text]) => [key, fixedPartsOf(text)]);
    expect(parts).toEqual(texts.map(([key]) => [key, fixedPartsOf(english.get(key))]));
  });
});
