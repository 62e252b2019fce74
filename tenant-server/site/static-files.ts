import { readFile } from 'node:fs/promises';
import { extname, join, normalize } from 'node:path';
import { fileURLToPath } from 'node:url';
import { Answer } from '../http/answer';
import { type TenantRequest } from '../http/request';

const themeFolder = fileURLToPath(new URL('files', import.meta.url));

const types: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.map': 'application/json',
  '.mjs': 'text/javascript',
  '.mp3': 'audio/mpeg',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain',
  '.wasm': 'application/wasm',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

/** The build names these files after their content. */
const HASHED = /-(?=[\w-]*[A-Z\d])[\w-]{8}\.\w+$/;

/** The server's own addresses: there is no screen of the client below them. */
const SERVER_PATH = /^\/(about|api|assets|auth|media|pages)(\/|$)/;

/**
 * A development build has no background worker. The one that an earlier build left in the browser would show that
 * build for ever, so its successor goes, and the open pages load what is there now.
 */
const leavingWorker = new Answer(
  200,
  'text/javascript',
  `self.addEventListener('install', () => self.skipWaiting());
self.addEventListener('activate', (event) => event.waitUntil(leave()));
async function leave() {
  await self.registration.unregister();
  for (const page of await self.clients.matchAll({ type: 'window', includeUncontrolled: true })) {
    void page.navigate(page.url);
  }
}`,
);

/** A file of the theme or of the client's build. Every address of a screen is the start page. */
export async function staticFile(request: TenantRequest): Promise<Answer | undefined> {
  const { method, path, tenant } = request;
  if (method !== 'GET') {
    return undefined;
  }
  const { clientFolder } = tenant.settings;
  if (path === '/index.html' || !(extname(path) in types || SERVER_PATH.test(path))) {
    const page = await read(clientFolder, '/index.html');
    // A development build has none.
    const policy = await read(clientFolder, '/security-policy.txt');
    return page && policy
      ? page.with({ 'content-security-policy': String(policy.body) })
      : (page ?? unbuilt());
  }
  const file = (await read(themeFolder, path)) ?? (await read(clientFolder, path));
  return file ?? (path === '/service-worker.js' ? leavingWorker : undefined);
}

async function read(folder: string, path: string): Promise<Answer | undefined> {
  try {
    // Normalising first keeps encoded dots and slashes inside the folder.
    const content = await readFile(join(folder, normalize(decodeURIComponent(path))));
    const headers = HASHED.test(path)
      ? { 'cache-control': 'public, max-age=31536000, immutable' }
      : undefined;
    return new Answer(200, types[extname(path)] ?? 'application/octet-stream', content, headers);
  } catch (error) {
    if (['ENOENT', 'EISDIR', 'ENOTDIR'].includes((error as NodeJS.ErrnoException).code ?? '')) {
      return undefined;
    }
    throw error;
  }
}

function unbuilt(): Answer {
  return new Answer(503, 'text/plain', 'The client is being built.', { refresh: '1' });
}
