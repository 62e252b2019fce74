// Checks how much script a signed-in user's browser loads before the first screen stands.
import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';

/** In kilobytes, gzipped. Whoever raises it says why in the commit. */
const LIMIT = 250;

/** Loaded lazily, but by every first screen. */
const ALWAYS_LOADED = [
  'src/main.ts',
  'src/app/app.config.ts',
  'src/feed/newsfeed/newsfeed.routes.ts',
  'src/translations/tables/en.ts',
];

const folder = 'dist/client/browser';
const { outputs } = JSON.parse(readFileSync('dist/client/stats.json', 'utf8'));
const loaded = new Set();

function load(file) {
  if (!loaded.has(file)) {
    loaded.add(file);
    outputs[file].imports
      .filter(({ kind, external }) => kind === 'import-statement' && !external)
      .forEach(({ path }) => load(path));
  }
}

Object.entries(outputs)
  .filter(([, { entryPoint }]) => ALWAYS_LOADED.includes(entryPoint))
  .forEach(([file]) => load(file));

const sizes = [...loaded].map((file) => [file, gzipSync(readFileSync(`${folder}/${file}`)).length / 1000]);
const total = sizes.reduce((sum, [, size]) => sum + size, 0);

console.log(`The first load takes ${total.toFixed(1)} kB of gzipped script; the limit is ${LIMIT} kB.`);
if (total > LIMIT) {
  sizes
    .sort(([, a], [, b]) => b - a)
    .forEach(([file, size]) => console.log(`${size.toFixed(1)} kB  ${file}`));
  process.exitCode = 1;
}
