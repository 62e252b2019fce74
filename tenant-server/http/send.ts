import { createHash } from 'node:crypto';
import { type IncomingHttpHeaders, type ServerResponse } from 'node:http';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import parseRange from 'range-parser';
import { type Answer } from './answer';

const compress = promisify(gzip);
const COMPRESSIBLE = /^text\/|json|javascript|svg/;

/**
 * Sends the answer compressed where that pays, only the part that a player wants, or only says that the browser's copy
 * is still good.
 */
export async function send({ status, type, body, headers }: Answer, outgoing: ServerResponse): Promise<void> {
  const { headers: asked } = outgoing.req;
  const content = Buffer.from(body);
  const etag = `W/"${createHash('sha1').update(content).digest('base64url')}"`;
  const isKnown = status === 200 && asked['if-none-match'] === etag;
  const range = status === 200 && !isKnown ? partOf(content, asked) : undefined;
  const isCompressed =
    !isKnown &&
    !range &&
    content.length > 1000 &&
    COMPRESSIBLE.test(type) &&
    /\bgzip\b/.test(asked['accept-encoding']?.toString() ?? '');
  const whole = isKnown ? Buffer.alloc(0) : content;
  const sent = isCompressed ? await compress(content) : (range?.content ?? whole);

  outgoing.writeHead(isKnown ? 304 : (range?.status ?? status), {
    'accept-ranges': 'bytes',
    'cache-control': 'no-cache',
    vary: 'accept-encoding',
    ...(status === 200 && { etag }),
    // Some scripts of a build are empty, and browsers refuse a script that is not said to be one.
    ...((sent.length > 0 || type === 'text/javascript') && {
      'content-type': type.startsWith('text/') ? `${type}; charset=utf-8` : type,
    }),
    ...(isCompressed && { 'content-encoding': 'gzip' }),
    ...headers,
    ...(range && { 'content-range': range.position }),
    // Last: Node garbles the file name of a content disposition that follows the length.
    ...(sent.length > 0 && { 'content-length': sent.length }),
  });
  outgoing.end(sent);
}

/** Nothing where the whole goes out: for several parts at once, and where the asker adds parts to a copy it holds. */
function partOf(content: Buffer, { range, 'if-range': copy }: IncomingHttpHeaders) {
  const ranges = range && !copy ? parseRange(content.length, range) : undefined;
  if (ranges === -1) {
    return { status: 416, position: `bytes */${content.length}`, content: Buffer.alloc(0) };
  }
  const [part, ...others] = typeof ranges === 'object' && ranges.type === 'bytes' ? ranges : [];
  if (!part || others.length > 0) {
    return undefined;
  }
  const { start, end } = part;
  return {
    status: 206,
    position: `bytes ${start}-${end}/${content.length}`,
    content: content.subarray(start, end + 1),
  };
}
