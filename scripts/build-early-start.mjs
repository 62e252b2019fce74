// Puts the early start into the built start page: node scripts/build-early-start.mjs [dist/client]
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { build } from 'esbuild';
import { readBuiltCode } from './built-code.mjs';
import { oldestBrowsers } from './oldest-browsers.mjs';

const folder = process.argv[2] ?? 'dist/client';
const startPage = `${folder}/browser/index.html`;
const codeOf = readBuiltCode(folder);
const always = new Set(codeOf('src/main.ts'));
const lazily = (...sources) => codeOf(...sources).filter((file) => !always.has(file));

const languages = readdirSync('src/translations/tables').map((file) => file.replace('.ts', ''));
/** English stands in for texts that a language lacks. */
const tablesOf = (language) =>
  lazily('src/translations/tables/en.ts', `src/translations/tables/${language}.ts`);

/** "newsfeed" from `path: 'newsfeed', … import('@kavo/feed/newsfeed/newsfeed.routes')`. */
const areas = readFileSync('src/app/shell.routes.ts', 'utf8').matchAll(
  /path: '([\w-]+)',[^}]*?import\('@kavo\/([^']+)'\)/g,
);

const {
  outputFiles: [script],
} = await build({
  entryPoints: ['src/early-start/early-start.ts'],
  tsconfig: 'tsconfig.app.json',
  bundle: true,
  write: false,
  format: 'iife',
  target: oldestBrowsers,
  minify: true,
  define: {
    FILES_OF_LANGUAGE: JSON.stringify(Object.fromEntries(languages.map((name) => [name, tablesOf(name)]))),
    FILES_OF_AREA: JSON.stringify(
      Object.fromEntries(Array.from(areas, ([, path, routes]) => [path, lazily(`src/${routes}.ts`)])),
    ),
  },
});

const page = readFileSync(startPage, 'utf8');
if (!page.includes('<!-- early start -->')) {
  throw new Error(`${startPage} has no place for the early start`);
}
writeFileSync(
  startPage,
  page.replace('<!-- early start -->', () => `<script>${script.text.trim()}</script>`),
);
console.log(`The early start takes ${(script.text.length / 1000).toFixed(1)} kB of the start page.`);
