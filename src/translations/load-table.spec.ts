import { tables } from './load-table';
import { en } from './tables/en';

/** Every text by its dotted key. */
function textsOf(group: object, path = ''): [key: string, text: string][] {
  return Object.entries(group).flatMap(([name, entry]: [string, object | string]) =>
    typeof entry === 'string' ? [[path + name, entry]] : textsOf(entry, `${path}${name}.`),
  );
}

const all = (text: string, pattern: RegExp): string[] => [...text.matchAll(pattern)].map(([found]) => found);

/** What a caller fills in, what a page renders and what stands beside a text, wherever the language puts it. */
function fixedPartsOf(key: string, text = ''): object {
  const bold = all(text, /<b>.*?<\/b>/g).join();
  return {
    placeholders: all(text, /{{\s?\w+\s?}}/g).sort(),
    markup: [...new Set(all(text, /<[^>]+>/g))].sort(),
    boldNames: all(bold, /\w*(authorName|groupName|count)\b/gi).sort(),
    lineBreaks: all(text, /\n/g).length,
    emoji: /^\p{Extended_Pictographic}\uFE0F?/u.exec(text)?.[0],
    blanks: FREE_EDGES.has(key) || [text.startsWith(' '), text.endsWith(' ')],
  };
}

/** Texts whose blanks at the edges are a language's own affair. */
const FREE_EDGES = new Set([
  'GROUP.ADMINS.MANAGE.dismissAdminFailure.0',
  'SERVICE_WORKER.comment.1',
  'TASK.dueDate.time',
]);

describe('translation tables', () => {
  const english = new Map(textsOf(en));

  /** Each form of a text that goes with a count is like the English one for most counts. */
  const inEnglish = (key: string) =>
    english.get(key) ?? english.get(key.replace(/\w+$/, 'other')) ?? english.get(`${key}.other`);

  it.each(Object.entries(tables))('"%s" fills, renders and joins as English does', async (_, load) => {
    const texts = textsOf(await load());
    for (const [key, text] of texts) {
      expect.soft(fixedPartsOf(key, text), key).toEqual(fixedPartsOf(key, inEnglish(key)));
    }
  });
});
