import { getNavigationItems } from './navigation-items';

it.each([
  [{}, '', 'groups configuration menu-item analytics'],
  [{}, 'https://plans.example', 'groups configuration menu-item analytics roadmap'],
  [
    { adventCalendarEnabled: true, excelImportEnabled: true },
    'https://plans.example',
    'groups configuration menu-item analytics roadmap advent https://acme.example/integration/excel-import/',
  ],
])('an administrator of a tenant with %s and the roadmap "%s" finds %s', (config, roadmapAddress, links) => {
  const items = getNavigationItems(config, { origin: 'https://acme.example', roadmapAddress });
  expect(items.map(({ link }) => link).join(' ')).toBe(links);
});
