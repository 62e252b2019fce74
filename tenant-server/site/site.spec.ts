/*
 * Builds a tiny client in a temporary folder, serves it with a real tenant server and checks the
 * answers over HTTP. The first test covers which addresses give the start page, a file or a 404;
 * the second covers caching, compression and cookies. Both share the one server and only read from
 * it.
 */
import { mkdtemp, mkdir, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { startTenantServer } from '../tenant-server';

describe('site', () => {
  let url: string;
  let close: () => Promise<void>;
  let folder: string;

  beforeAll(async () => {
    folder = await mkdtemp(join(tmpdir(), 'client-'));
    await mkdir(join(folder, 'client'));
    // Lies beside the served folder, so that a path leading one level up has something to find.
    await writeFile(join(folder, 'secret.txt'), 'not served');
    await writeFile(join(folder, 'client', 'index.html'), 'start page');
    await writeFile(join(folder, 'client', 'main-ABCD1234.js'), '/* script */'.repeat(200));
    await writeFile(join(folder, 'client', 'chunk-ABCD1234.js'), '');
    ({ url, close } = await startTenantServer({ clientFolder: join(folder, 'client') }));
  });
  afterAll(async () => {
    await close();
    await rm(folder, { recursive: true });
  });

  // "/groups/1.5" counts as a screen because ".5" is no known file type, while a missing ".js"
  // file is a 404. In the last row "%2f" keeps fetch from resolving the dots itself; the server
  // decodes and normalises the path to "/secret.txt" within the client folder, where there is
  // none.
  it.each([
    ['/', 200, 'start page'],
    ['/index.html', 200, 'start page'],
    ['/groups/1.5?x=1', 200, 'start page'],
    ['/api/v2/nothing', 404, '{"error":"There is no GET /api/v2/nothing"}'],
    ['/assets/nothing', 404, '{"error":"There is no GET /assets/nothing"}'],
    ['/chunk-GONE1234.js', 404, '{"error":"There is no GET /chunk-GONE1234.js"}'],
    ['/..%2fsecret.txt', 404, '{"error":"There is no GET /..%2fsecret.txt"}'],
  ])('answers %s with %i', async (path, status, text) => {
    const answer = await fetch(url + path);
    expect([answer.status, await answer.text()]).toEqual([status, text]);
  });

  it('has the start page asked for each time, scripts kept for good, and what people write not at all', async () => {
    const first = await fetch(url);
    const etag = first.headers.get('etag') ?? '';
    // The first cookie is broken percent-encoding, which decodeURIComponent would throw on. The
    // answer must still come, as the server searches the raw header for names.
    const again = await fetch(url, {
      headers: { 'if-none-match': etag, cookie: 'a=%E0%A4%A; kavo_dark_mode_enabled=true' },
    });
    expect(first.headers.get('cache-control')).toBe('no-cache');
    expect(again.status).toBe(304);

    const names = (answer: Response) => answer.headers.getSetCookie().map((cookie) => cookie.split('=')[0]);
    expect(names(first)).toContain('kavo_dark_mode_enabled');
    expect(names(again)).toContain('kavo_tenant');
    // The browser already sent this one, so its own value must not be overwritten.
    expect(names(again)).not.toContain('kavo_dark_mode_enabled');

    const script = await fetch(`${url}/main-ABCD1234.js`);
    expect(script.headers.get('cache-control')).toContain('immutable');
    expect(script.headers.get('content-encoding')).toBe('gzip');
    expect(await script.text()).toContain('/* script */');
    // A file of no bytes has to be served as a file, not taken for a missing one.
    const empty = await fetch(`${url}/chunk-ABCD1234.js`);
    expect(empty.headers.get('content-type')).toContain('text/javascript');
    // Sent without a token; only the header is looked at, not the status.
    expect((await fetch(`${url}/api/v1/chats`)).headers.get('cache-control')).toBe('no-store');
  });
});
