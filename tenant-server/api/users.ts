/*
 * Answers for the signed-in user and keeps login status and devices in memory, on the actor and
 * the company handed in.
 */
import { type NotificationDeviceCreationDTO } from '../../src/core-api/users/users.dto';
import { routes } from '../http/routes';

export const users = routes({
  'GET /api/v2/users/@me': ({ actor }) => actor,

  'POST /api/v2/users/@me/logged-in': ({ actor }) => {
    actor.login_status = 'ALREADY_LOGGED_IN';
  },

  'POST /api/v2/users/@me/devices': ({ body, company }) => {
    const device: NotificationDeviceCreationDTO = body;
    // Keyed by token: registering the same one again replaces the entry.
    company.devices[device.notification_token] = device;
    return device;
  },

  'DELETE /api/v2/users/@me/devices': ({ query, company }) => {
    delete company.devices[query.get('notificationToken') ?? ''];
  },
});
