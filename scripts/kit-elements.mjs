import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';

/** The kit's element that a file of its build holds; the first one of those that load together. */
export const elementIn = (file) => /([\w-]+?)(?:_\d+)?\.entry\.js$/.exec(file)?.[1];

/** The elements of the kit that these files or folders place, and those that these elements make themselves. */
export function findKitElements(...sources) {
  const kit = JSON.parse(readFileSync('design-system/dist/docs.json', 'utf8')).components;
  const used = new Set();
  const use = (tag) => {
    const element = kit.find((component) => component.tag === tag);
    if (element && !used.has(tag)) {
      used.add(tag);
      // Also as markup, which the kit's build cannot see.
      const code = readFileSync(join('design-system', element.filePath), 'utf8');
      [...element.dependencies, ...tagsIn(code)].forEach(use);
    }
  };
  sources.flatMap(readSources).flatMap(tagsIn).forEach(use);
  return used;
}

const tagsIn = (code) => code.match(/(?<=<)[a-z]+-[\w-]+/g) ?? [];

const readSources = (path) =>
  (statSync(path).isDirectory()
    ? readdirSync(path, { recursive: true })
        .filter((file) => /\.(ts|html)$/.test(file))
        .map((file) => join(path, file))
    : [path]
  ).map((file) => readFileSync(file, 'utf8'));
