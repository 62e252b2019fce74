// Writes the content security policy, which the server sends with the built start page, beside that:
//   node scripts/build-security-policy.mjs [folder of the built app]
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
  // Administrators try whether the pages of the menu can be reached; and for some browsers the live channel is not 'self'.
  'connect-src': ["'self'", 'https:', 'wss:', ...tracker],
  // The players of videos and the pages of the menu are anywhere.
  'frame-src': ["'self'", 'https:'],
  'worker-src': ["'self'"],
  'object-src': ["'none'"],
  'base-uri': ["'self'"],
  'form-action': ["'self'"],
  // Teams shows the app in a frame.
  'frame-ancestors': [
    "'self'",
    'https://teams.microsoft.com',
    'https://*.teams.microsoft.com',
    'https://*.cloud.microsoft',
  ],
};

const rules = Object.entries(policy).map(([name, sources]) => [name, ...sources].join(' '));
writeFileSync(join(folder, 'security-policy.txt'), rules.join('; '));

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
