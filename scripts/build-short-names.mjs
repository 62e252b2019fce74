// Gives the built app's files short names inside: node scripts/build-short-names.mjs
import { mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { build } from 'esbuild';

const folder = 'dist/client/browser';
/** Beside the site, so that no server gives them out. */
const sourceMaps = 'dist/client/source-maps';

const filesThatEnd = (end) =>
  readdirSync(folder)
    .filter((name) => name.endsWith(end))
    .map((name) => join(folder, name));

// The build shortens names first and joins files then, which makes the names unlike each other by longer ones.
const { outputFiles } = await build({
  entryPoints: filesThatEnd('.js'),
  outdir: folder,
  format: 'esm',
  minify: true,
  // Each file names the map that the build has made, from which its new one leads on to the sources.
  sourcemap: 'external',
  write: false,
});

mkdirSync(sourceMaps, { recursive: true });
filesThatEnd('.js.map').forEach((path) => rmSync(path));
for (const { path, contents } of outputFiles) {
  writeFileSync(join(path.endsWith('.map') ? sourceMaps : folder, basename(path)), contents);
}
