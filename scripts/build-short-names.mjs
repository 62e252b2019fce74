// Gives the built app's files short names inside: node scripts/build-short-names.mjs
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { transformSync } from 'esbuild';

const folder = 'dist/client/browser';

// The build shortens names first and joins files then, which makes the names unlike each other by longer ones.
for (const file of readdirSync(folder).filter((name) => name.endsWith('.js'))) {
  const path = `${folder}/${file}`;
  const { code } = transformSync(readFileSync(path, 'utf8'), { format: 'esm', minify: true });
  writeFileSync(path, code);
}
