// Checks how much script a signed-in user's browser loads for the first screen.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { readBuiltCode } from './built-code.mjs';
import { elementIn, findKitElements } from './kit-elements.mjs';

const SITE = 'dist/client/browser';
const KIT = 'design-system/dist/esm';

const builtCode = readBuiltCode();

const firstScreen = [
  // The code of `main.ts`; under the name of that there is only what lazy files import from it.
  ...readdirSync(SITE).filter((file) => file.startsWith('app-')),
  ...builtCode(
    'src/main.ts',
    // Loaded lazily, but by every first screen.
    'src/app/app.config.ts',
    'src/feed/newsfeed/newsfeed.routes.ts',
    'src/translations/tables/en.ts',
  ),
];

const highlights = findKitElements(
  'src/feed/posts/post-highlights.component.ts',
  'src/feed/posts/post-highlight.component.ts',
  'src/ui/lists/carousel.component.ts',
);
const kit = builtCode(
  ...readdirSync(KIT)
    .filter((file) => file === 'loader.js' || highlights.has(elementIn(file)))
    .map((file) => `${KIT}/${file}`),
);

/** In kilobytes, gzipped. Whoever raises a limit says why in the commit. */
check('The first load', firstScreen, 243);
check(
  'The kit, which follows the first post,',
  kit.filter((file) => !firstScreen.includes(file)),
  // Its loader lists every element of the kit, and what draws them can do what any of them needs.
  38,
);

function check(what, files, limit) {
  const sizes = files.map((file) => [file, gzipSync(readFileSync(join(SITE, file))).length / 1000]);
  const total = sizes.reduce((sum, [, size]) => sum + size, 0);

  console.log(`${what} takes ${total.toFixed(1)} kB of gzipped script; the limit is ${limit} kB.`);
  if (total > limit) {
    sizes
      .sort(([, a], [, b]) => b - a)
      .forEach(([file, size]) => console.log(`${size.toFixed(1)} kB  ${file}`));
    process.exitCode = 1;
  }
}
