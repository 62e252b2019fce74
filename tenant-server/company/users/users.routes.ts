import {
  type AbsenceDTO,
  type NotificationDeviceCreationDTO,
  type ShortProfilesDTO,
  type UserDTO,
  type UserProfileDTO,
  type UsersPageDTO,
} from '../../../src/core-api/users/users.dto';
import { routes } from '../../http/routes';

export const userRoutes = routes({
  'GET /api/v2/users/@me': ({ actor }): UserDTO => actor,

  'POST /api/v2/users/@me/logged-in': ({ actor, company }): void => company.users.reportSignIn(actor),

  'PUT /api/v2/users/@me/profile': ({ actor, body, company }): UserProfileDTO =>
    company.users.changeProfile(actor, actor, body()),

  'GET /api/v2/users': ({ query, company }): UsersPageDTO => company.users.page(query),
  'POST /api/v2/users': ({ actor, body, company }): UserDTO => company.users.create(actor, body()),

  'GET /api/v2/users/{userId}': ({ params, company }): UserDTO => company.users.getPresent(params.userId),
  'GET /api/v2/users/{userId}/profile': ({ params, company }): UserProfileDTO =>
    company.users.getPresent(params.userId).user_profile,
  'PUT /api/v2/users/{userId}/profile': ({ actor, params, body, company }): UserProfileDTO =>
    company.users.changeProfile(actor, company.users.getPresent(params.userId), body()),

  'GET /api/v2/users/short-profiles': ({ query, company }): UsersPageDTO => company.users.page(query),
  'POST /api/v2/users/short-profiles': ({ body, company }): ShortProfilesDTO => company.users.changed(body()),

  'GET /api/v2/users/@me/absences': ({ actor, query, company }): AbsenceDTO[] =>
    company.users.absencesOf(actor, query.get('after')),
  'POST /api/v2/users/@me/absences': ({ actor, body, company }): Pick<AbsenceDTO, 'id'> =>
    company.users.writeAbsence(actor, body()),
  'PUT /api/v2/users/@me/absences/{id}': ({ actor, params, body, company }): void =>
    company.users.changeAbsence(actor, params.id, body()),
  'DELETE /api/v2/users/@me/absences/{id}': ({ actor, params, company }): void =>
    company.users.deleteAbsence(actor, params.id),

  'POST /api/v2/users/@me/devices': ({ body, company }): NotificationDeviceCreationDTO =>
    company.users.addDevice(body()),
  'DELETE /api/v2/users/@me/devices': ({ query, company }): void =>
    company.users.removeDevice(query.get('notificationToken') ?? ''),
});
