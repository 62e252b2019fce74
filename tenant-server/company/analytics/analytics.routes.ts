import { type MetabaseUrlDTO } from '../../../src/core-api/metabase/metabase.dto';
import { type Answer } from '../../http/answer';
import { forAdministrators, routes } from '../../http/routes';

export const analyticsRoutes = forAdministrators(
  routes({
    'POST /api/v1/metabase': ({ company, origin }): MetabaseUrlDTO => ({
      url: `${origin}/pages/analytics.html?key=${company.analytics.newKey()}`,
    }),
  }),
);

/** Frames send no token: the key in the address stands for it. */
export const analyticsPages = routes({
  'GET /pages/analytics.html': ({ query, company }): Answer => company.analytics.page(query.get('key')),
});
