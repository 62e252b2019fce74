// Gives the built app's files short names inside, and lets browsers keep the first one compiled: node scripts/build-short-names.mjs
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { build } from 'esbuild';
import { findExports } from './find-exports.mjs';

const folder = 'dist/client/browser';
/** Beside the site, so that no server gives them out. */
const sourceMaps = 'dist/client/source-maps';

const filesThatEnd = (end) =>
  readdirSync(folder)
    .filter((name) => name.endsWith(end))
    .map((name) => join(folder, name));

// The build shortens names first and joins files then, which makes the names unlike each other by longer ones.
const shorten = async (entryPoints, options) => {
  const { outputFiles } = await build({
    entryPoints,
    outdir: folder,
    minify: true,
    // Each file names the map that the build has made, from which its new one leads on to the sources.
    sourcemap: 'external',
    write: false,
    ...options,
  });
  return outputFiles;
};

/*
 * Browsers keep only classic scripts compiled from one start to the next. So the app's first file becomes one. In its place
 * comes a small module, from which the other files import what they need of it, and by which open pages tell builds apart.
 */
const scripts = filesThatEnd('.js');
const main = scripts.find((path) => basename(path).startsWith('main-'));
const app = basename(main, '.js').replace('main', 'app');
const names = findExports(readFileSync(main, 'utf8'));

const outputFiles = [
  ...(await shorten(
    scripts.filter((path) => path !== main),
    { format: 'esm' },
  )),
  ...(await shorten([{ in: main, out: app }], { format: 'iife', globalName: 'kavo' })),
];

mkdirSync(sourceMaps, { recursive: true });
filesThatEnd('.js.map').forEach((path) => rmSync(path));
for (const { path, contents } of outputFiles) {
  writeFileSync(join(path.endsWith('.map') ? sourceMaps : folder, basename(path)), contents);
}

// Some are named like words of the language, which no variable can be.
const words = names.filter((name) => /^(do|if|in|for|let|new|try|var)$/.test(name));
const others = names.filter((name) => !words.includes(name));
const renamed = words.map((word) => `const _${word}=kavo.${word};export{_${word} as ${word}};`);
writeFileSync(main, `export const{${others}}=kavo;${renamed.join('')}`);

const startPage = join(folder, 'index.html');
const page = readFileSync(startPage, 'utf8');
const tag = `<script src="${basename(main)}"`;
if (!page.includes(tag)) {
  throw new Error(`${startPage} does not load ${basename(main)}`);
}
writeFileSync(startPage, page.replace(tag, `<script src="${app}.js" defer></script>${tag}`));
