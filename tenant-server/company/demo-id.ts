import { createHash } from 'node:crypto';

/** The id of a thing that is there from the start: the same at every start, and another for every name. */
export function demoId(name: string): string {
  const hash = createHash('sha1').update(name).digest('hex');
  return [
    hash.slice(0, 8),
    hash.slice(8, 12),
    `4${hash.slice(13, 16)}`,
    `8${hash.slice(17, 20)}`,
    hash.slice(20, 32),
  ].join('-');
}
