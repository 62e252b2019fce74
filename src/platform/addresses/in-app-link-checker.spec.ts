import { type AppRoute, InAppLinkChecker } from './in-app-link-checker';

describe('InAppLinkChecker', () => {
  const loadChildren = () => Promise.resolve([]);
  const frame = { path: '', loadChildren, _loadedRoutes: [{ path: 'groups', loadChildren }, { path: '**' }] };
  const routes: AppRoute[] = [{ path: 'menu-item-iframe' }, frame, { path: '**' }];
  const clientDomains = ['https://intranet.example.com', 'apps.example.com'];
  const { origin } = location;

  const check = (link: string, config = routes) =>
    new InAppLinkChecker({ config }, clientDomains, link).check();

  it.each([
    [`${origin}/groups/42?tab=posts#last`, '/groups/42?tab=posts#last'],
    [`${origin}/menu-item-iframe?id=7`, '/menu-item-iframe?id=7'],
    ['https://intranet.example.com/groups/42', '/groups/42'],
    ['https://apps.example.com/groups', '/groups'],
    [origin, '/'],
  ])('leads %s into the app', (link, inAppRoute) => {
    expect(check(link)).toEqual({ isInAppLink: true, inAppRoute });
  });

  it.each([
    'https://elsewhere.example.com/groups/42',
    'https://intranet.example.com.evil.example/groups',
    `https://evil.example/?next=${origin}/groups`,
    'https://intranet.example.com/',
    `${origin}/groups-archive`,
    `${origin}/files/groups`,
    'mailto:groups@intranet.example.com',
    'no address',
  ])('leaves %s to the browser', (link) => {
    expect(check(link)).toEqual({ isInAppLink: false, inAppRoute: link });
  });

  it('knows the routes of the frame only once they are loaded', () => {
    const beforeLoading: AppRoute[] = [{ path: 'menu-item-iframe' }, { path: '' }];

    expect(check(`${origin}/groups/42`, beforeLoading).isInAppLink).toBe(false);
  });
});
