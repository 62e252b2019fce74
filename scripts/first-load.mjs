// Checks how much script a signed-in user's browser loads before the first screen stands.
import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';
import { readBuiltCode } from './built-code.mjs';

/** In kilobytes, gzipped. Whoever raises it says why in the commit. */
const LIMIT = 250;

const files = readBuiltCode()(
  'src/main.ts',
  // Loaded lazily, but by every first screen.
  'src/app/app.config.ts',
  'src/feed/newsfeed/newsfeed.routes.ts',
  'src/translations/tables/en.ts',
);
const sizes = files.map((file) => [
  file,
  gzipSync(readFileSync(`dist/client/browser/${file}`)).length / 1000,
]);
const total = sizes.reduce((sum, [, size]) => sum + size, 0);

console.log(`The first load takes ${total.toFixed(1)} kB of gzipped script; the limit is ${LIMIT} kB.`);
if (total > LIMIT) {
  sizes
    .sort(([, a], [, b]) => b - a)
    .forEach(([file, size]) => console.log(`${size.toFixed(1)} kB  ${file}`));
  process.exitCode = 1;
}
