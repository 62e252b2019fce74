import { routes } from '../../http/routes';

/** The background worker reports without a token. */
export const tracingRoutes = routes({
  'POST /api/tracing': (): void => undefined,
});
