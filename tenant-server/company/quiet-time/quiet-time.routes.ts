/*
 * Gives administrators access to the company's quiet time; a change may name just some fields and
 * is answered with the complete settings.
 */
import { type NotificationTimeSettingsDTO } from '../../../src/core-api/settings/settings.dto';
import { forAdministrators, routes } from '../../http/routes';

export const quietTimeRoutes = forAdministrators(
  routes({
    'GET /api/v1/settings/notification/quiet-time': ({ company }): NotificationTimeSettingsDTO =>
      company.quietTime.get(),
    'PATCH /api/v1/settings/notification/quiet-time': ({ body, company }): NotificationTimeSettingsDTO =>
      company.quietTime.change(body()),
  }),
);
