import { routes } from '../http/routes';

export const users = routes({
  'GET /api/v2/users/@me': ({ actor }) => actor,

  'POST /api/v2/users/@me/logged-in': ({ actor }) => {
    actor.login_status = 'ALREADY_LOGGED_IN';
  },
});
