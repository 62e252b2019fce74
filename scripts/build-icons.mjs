// Puts all icons of the app into one file, which the browser loads once: node scripts/build-icons.mjs
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';

const own = 'src/ui/icon';
const symbols = dirname(
  createRequire(import.meta.url).resolve('@material-symbols/svg-400/outlined/search.svg'),
);

/** A name and its file: one of the package, or a drawing of ours. */
const icons = Object.entries(JSON.parse(readFileSync(join(own, 'icons.json'), 'utf8')));

const drawn = icons.map(([name, file]) => {
  const folder = file.startsWith('drawings/') ? own : symbols;
  const [, shape] = /<svg[^>]*>(.*)<\/svg>/s.exec(readFileSync(join(folder, `${file}.svg`), 'utf8'));
  return `<symbol id="${name}" viewBox="0 -960 960 960">${shape}</symbol>`;
});

mkdirSync('dist/icons', { recursive: true });
writeFileSync('dist/icons/icons.svg', `<svg xmlns="http://www.w3.org/2000/svg">${drawn.join('\n')}</svg>\n`);
