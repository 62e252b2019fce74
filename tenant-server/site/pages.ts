/*
 * Answers addresses that lead out of the client with small fixed HTML pages. The tenant server
 * spreads this table into its router, where a route is looked for before the static files are.
 */
import { page } from '../http/page';
import { routes } from '../http/routes';

const store = () =>
  page(
    'The phone app',
    '<p>From here a real server leads to the app store.</p><a class="button" href="/">Back</a>',
  );

/**
 * It is the first table spread into the router, so a later table with the same key would replace
 * the entry here.
 */
export const pages = routes({
  'GET /pages/roadmap.html': () =>
    page('Roadmap', '<p>Next: tasks that repeat. Later: a quieter Monday.</p>'),
  'GET /integration/excel-import/': () =>
    page('Excel import', '<p>On a real server this page takes in people and groups from a table.</p>'),
  'GET /auth/admin/acme/console/': () =>
    page(
      'User management',
      '<p>On a real server this page keeps the accounts. Here <code>POST /api/v2/users</code> takes people on, who sign in by their e-mail address.</p>',
    ),
  'GET /ios-app': store,
  'GET /android-app': store,
  'GET /about/privacy': () =>
    page('Privacy policy', '<p>Acme keeps what you write on this computer only.</p>'),
  'GET /about/tos': () => page('Terms of use', '<p>Be kind to each other.</p>'),
  'GET /about/imprint': () => page('Imprint', '<p>Acme, Example Street 1, 20095 Hamburg</p>'),
});
