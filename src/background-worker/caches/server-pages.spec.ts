import { SERVER_PAGES } from './server-pages';

describe('SERVER_PAGES', () => {
  it.each([
    ['/newsfeed', false],
    ['/groups/1/post/2', false],
    ['/admin-dashboard', false],
    ['/android-app', false],
    ['/api/v1/users', true],
    ['/auth/realms/x', true],
    ['/pages/maintenance.html', true],
    ['/about/privacy', true],
    ['/ios-app', true],
    ['/.well-known/assetlinks.json', true],
  ])('%s: %s', (path, isServerPage) => {
    expect(SERVER_PAGES.test(path)).toBe(isServerPage);
  });
});
