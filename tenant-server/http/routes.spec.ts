/*
 * Checks how the router picks among patterns that match the same path, and what it hands over as
 * parameters. The handlers return plain names, so a result tells which route won.
 */
import { describe, expect, it } from 'vitest';
import { Router, routes } from './routes';

describe('routes', () => {
  const router = new Router(
    routes({
      'GET /users/{userId}': () => 'user',
      'GET /users/{userId}/{part}': () => 'part',
      'GET /users/@me': () => 'me',
      'GET /users/{id}/groups': () => 'groups',
    }),
  );

  it.each([
    ['/users/@me', 'me', {}],
    ['/users/%C3%B6', 'user', { userId: 'ö' }],
    ['/users/1/groups', 'groups', { id: '1' }],
    ['/users/1/profile', 'part', { userId: '1', part: 'profile' }],
  ])('finds the fixed segments of %s first', (path, result, params) => {
    const route = router.find('GET', path);
    expect(route?.handler({} as never)).toBe(result);
    expect(route?.params).toEqual(params);
  });

  it('knows no other method and no longer path', () => {
    expect(router.find('POST', '/users/@me')).toBeUndefined();
    // A segment in braces stops at a slash, so {part} can't swallow "groups/2".
    expect(router.find('GET', '/users/1/groups/2')).toBeUndefined();
  });
});
