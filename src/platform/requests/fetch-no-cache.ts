import { BYPASS_CACHE_HEADER } from '../worker-contract';

interface HeaderEntry {
  name: string;
  value: string;
}

/** A request that no cache answers, not even the background worker's. */
export function fetchNoCache(
  address: string,
  method = 'GET',
  extraHeaders: readonly HeaderEntry[] = [],
): Promise<Response> {
  return fetch(address, {
    method,
    headers: [
      ['pragma', 'no-cache'],
      ['cache-control', 'no-cache'],
      [BYPASS_CACHE_HEADER, 'true'],
      ...extraHeaders.map(({ name, value }): [string, string] => [name, value]),
    ],
  });
}
