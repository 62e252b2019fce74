// Bundles the background worker into the built app, together with the list of the app's files to store:
//   node scripts/build-worker.mjs [--dev] [folder of the built app]
// WORKER_ERROR_REPORTS_ADDRESS names where the worker's error reports go; without it the worker makes none.
import { createHash } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { build } from 'esbuild';
import { elementIn, findKitElements } from './kit-elements.mjs';
import { oldestBrowsers } from './oldest-browsers.mjs';

const { values, positionals } = parseArgs({ options: { dev: { type: 'boolean' } }, allowPositionals: true });
const folder = positionals[0] ?? 'dist/client/browser';

/** The compiler names what it writes after the content, in the root folder or in one for media. */
const contentNamed = /^([^/]+\/)?[^/]+-(?=[\w-]*[A-Z\d])[\w-]{8}\.\w+$/;

/** What the app needs to start and to look right; the tenant's own files and large data stay outside. */
const storedFiles = [
  contentNamed,
  /^index\.html$/,
  /^(?!service-worker)[^/]+\.(js|css)$/,
  /^(?!assets\/(theme|tenant)\/).+\.woff2$/,
  /^assets\/(icons|img\/backgrounds\/.+)\.svg$/,
];

const unusedFiles = findUnusedKitFiles();

const filesToStore = readdirSync(folder, { recursive: true })
  .map((path) => path.replaceAll('\\', '/'))
  .filter((file) => !unusedFiles.has(file))
  .filter((file) => storedFiles.some((pattern) => pattern.test(file)))
  .sort()
  .map((file) => ({ url: file, revision: contentNamed.test(file) ? null : digest(file) }));

/**
 * The kit has far more elements than the app shows; each is a file of its own, loaded when it is first met. Neither they are
 * stored, nor what only they import.
 */
function findUnusedKitFiles() {
  const used = findKitElements('src');
  const { outputs } = JSON.parse(readFileSync(join(folder, '../stats.json'), 'utf8'));
  const isUnusedElement = ({ inputs = {} }) => {
    const tags = Object.keys(inputs).map(elementIn);
    return tags.length > 0 && tags.every((tag) => tag && !used.has(tag));
  };
  const imported = new Set(
    Object.values(outputs).flatMap(({ imports = [] }) => imports.map(({ path }) => path)),
  );
  const reached = new Set();
  const reach = (file) => {
    if (outputs[file] && !reached.has(file) && !isUnusedElement(outputs[file])) {
      reached.add(file);
      (outputs[file].imports ?? []).forEach(({ path }) => reach(path));
    }
  };
  const files = Object.keys(outputs);
  files.filter((file) => outputs[file].entryPoint === 'src/main.ts' || !imported.has(file)).forEach(reach);
  return new Set(files.filter((file) => !reached.has(file)));
}

function digest(file) {
  return createHash('md5')
    .update(readFileSync(join(folder, file)))
    .digest('hex');
}

if (!filesToStore.some(({ url }) => url === 'index.html')) {
  throw new Error(`${folder} holds no built app`);
}

const { metafile } = await build({
  entryPoints: ['src/background-worker/service-worker.ts'],
  outfile: join(folder, 'service-worker.js'),
  tsconfig: 'src/background-worker/tsconfig.json',
  bundle: true,
  format: 'iife',
  target: oldestBrowsers,
  minify: !values.dev,
  sourcemap: values.dev ? 'inline' : 'external',
  define: {
    FILES_TO_STORE: JSON.stringify(filesToStore),
    ERROR_REPORTS_ADDRESS: JSON.stringify(process.env.WORKER_ERROR_REPORTS_ADDRESS ?? ''),
    'process.env.NODE_ENV': JSON.stringify(values.dev ? 'development' : 'production'),
  },
  logLevel: 'info',
  metafile: true,
});

writeFileSync(join(folder, '../worker-stats.json'), JSON.stringify(metafile));
if (!values.dev) {
  mkdirSync(join(folder, '../source-maps'), { recursive: true });
  renameSync(join(folder, 'service-worker.js.map'), join(folder, '../source-maps/service-worker.js.map'));
}
