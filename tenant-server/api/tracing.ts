import { routes } from '../http/routes';

/** The background worker reports without a token. */
export const tracing = routes({
  'POST /api/tracing': () => undefined,
});
