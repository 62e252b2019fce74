// Writes the part of the content security policy that is the same for every tenant beside the built start page:
//   node scripts/build-security-policy.mjs [folder of the built app]
// The server adds the hosts of a tenant's services and sends it with the start page.
import { createHash } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { build } from 'esbuild';

const folder = process.argv[2] ?? 'dist/client/browser';
const page = readFileSync(join(folder, 'index.html'), 'utf8');
const hashes = Array.from(
  page.matchAll(/<script>([^]*?)<\/script>/g),
  ([, code]) => `'sha256-${createHash('sha256').update(code).digest('base64')}'`,
);

/** Counts which pages people open; a setting of the build, often none. */
const tracker = await hostOfTracker();

const policy = {
  'default-src': ["'self'"],
  'script-src': ["'self'", ...hashes, ...tracker],
  'style-src': ["'self'", "'unsafe-inline'"],
  'img-src': ["'self'", 'blob:', 'data:'],
  'media-src': ["'self'", 'blob:'],
  // Administrators try whether the pages of the menu can be reached.
  'connect-src': ["'self'", 'https:', ...tracker],
  // The players of videos and the pages of the menu are anywhere.
  'frame-src': ["'self'", 'https:'],
  'worker-src': ["'self'"],
  'object-src': ["'none'"],
  'base-uri': ["'self'"],
  'form-action': ["'self'"],
  'frame-ancestors': ["'self'"],
};

writeFileSync(join(folder, 'security-policy.json'), JSON.stringify(policy, null, 2));

async function hostOfTracker() {
  const { outputFiles } = await build({
    entryPoints: ['src/platform/environment/build.ts'],
    bundle: true,
    format: 'esm',
    write: false,
  });
  const settings = await import(`data:text/javascript,${encodeURIComponent(outputFiles[0].text)}`);
  const { loaderUrl } = settings.environment.pageViewTracking;
  return loaderUrl ? [new URL(loaderUrl, 'https://localhost').origin] : [];
}
