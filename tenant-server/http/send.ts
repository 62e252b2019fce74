import { createHash } from 'node:crypto';
import { type ServerResponse } from 'node:http';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import { type Answer } from './answer';

const compress = promisify(gzip);
const COMPRESSIBLE = /^text\/|json|javascript|svg/;

/** Sends the answer compressed where that pays, or only says that the browser's copy is still good. */
export async function send({ status, type, body, headers }: Answer, outgoing: ServerResponse): Promise<void> {
  const { headers: asked } = outgoing.req;
  const content = Buffer.from(body);
  const etag = `W/"${createHash('sha1').update(content).digest('base64url')}"`;
  const isKnown = status === 200 && asked['if-none-match'] === etag;
  const isCompressed =
    !isKnown &&
    content.length > 1000 &&
    COMPRESSIBLE.test(type) &&
    /\bgzip\b/.test(asked['accept-encoding']?.toString() ?? '');

  outgoing.writeHead(isKnown ? 304 : status, {
    'cache-control': 'no-cache',
    vary: 'accept-encoding',
    ...(status === 200 && { etag }),
    ...(content.length > 0 &&
      !isKnown && { 'content-type': type.startsWith('text/') ? `${type}; charset=utf-8` : type }),
    ...(isCompressed && { 'content-encoding': 'gzip' }),
    ...headers,
  });
  outgoing.end(isKnown ? undefined : isCompressed ? await compress(content) : content);
}
