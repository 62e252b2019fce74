import { Injectable } from '@angular/core';
import { type GroupDTO, type MyGroupsDTO } from '../groups/groups.dto';
import { CoreApiService } from '../request/core-api.service';
import { PEOPLE, type People } from '../request/list-queries';
import { JSON_OR_TEXT } from '../request/operation';
import {
  type AbsenceDTO,
  type NotificationDeviceCreationDTO,
  type PostBookmark,
  type ShortProfilesDTO,
  type ShortProfilesRequestDTO,
  type UpdateUserProfileDTO,
  type UserCreationDTO,
  type UserDTO,
  type UserProfileDTO,
  type UsersPageDTO,
  type WriteAbsenceDTO,
} from './users.dto';

@Injectable({ providedIn: 'root' })
export class UsersApiService extends CoreApiService {
  /** Reports that the user has signed in. */
  readonly active = this.operation<[], unknown>('POST /api/v2/users/@me/logged-in', { accept: [] });

  readonly createAbsence = this.operation<[absence: WriteAbsenceDTO], Pick<AbsenceDTO, 'id'>>(
    'POST /api/v2/users/@me/absences',
    { body: 'writeAbsenceDTOCoreApiModel', accept: JSON_OR_TEXT },
  );

  readonly createPostBookmark = this.operation<[bookmark: PostBookmark], unknown>(
    'POST /api/v2/users/@me/bookmarks',
    { body: 'postBookmarkCoreApiModel', accept: JSON_OR_TEXT },
  );

  readonly createUserV2 = this.operation<[user: UserCreationDTO], UserDTO>('POST /api/v2/users', {
    body: 'userCreationDTOCoreApiModel',
  });

  readonly deleteAbsence = this.operation<[absenceId: string], unknown>(
    'DELETE /api/v2/users/@me/absences/{absenceId}',
    { accept: JSON_OR_TEXT },
  );

  readonly deleteNotificationDeviceV2 = this.operation<[notificationToken: string], unknown>(
    'DELETE /api/v2/users/@me/devices',
    { query: ['notificationToken'] },
  );

  readonly deletePostBookmark = this.operation<[postId: string], unknown>(
    'DELETE /api/v2/users/@me/bookmarks/{postId}',
    { accept: JSON_OR_TEXT },
  );

  /** Takes a point in time as text: a date would lose its time of day. */
  readonly getAbsences = this.operation<[after?: string], AbsenceDTO[]>('GET /api/v2/users/@me/absences', {
    query: ['after?'],
    accept: JSON_OR_TEXT,
  });

  readonly getMeV2 = this.operation<[], UserDTO>('GET /api/v2/users/@me');

  readonly getMyGroupsV2 = this.operation<[cursor?: string | null], MyGroupsDTO>(
    'GET /api/v2/users/@me/groups',
    { query: ['cursor?'] },
  );

  readonly getPostBookmark = this.operation<[], PostBookmark[]>('GET /api/v2/users/@me/bookmarks', {
    accept: JSON_OR_TEXT,
  });

  readonly getProfileV2 = this.operation<[userId: string], UserProfileDTO>(
    'GET /api/v2/users/{userId}/profile',
  );

  readonly getShortProfilesForUsersV2 = this.operation<
    [lastChanges: ShortProfilesRequestDTO],
    ShortProfilesDTO
  >('POST /api/v2/users/short-profiles', { question: 'requestBody' });

  readonly getShortProfilesV2 = this.operation<[...People, restriction?: string | null], UsersPageDTO>(
    'GET /api/v2/users/short-profiles',
    { query: [...PEOPLE, 'restriction?'] },
  );

  readonly getUserGroupsV2 = this.operation<[userId: string], GroupDTO[]>(
    'GET /api/v2/users/{userId}/groups',
  );

  readonly getUsersPaginatedV2 = this.operation<[count: number, after?: string | null], UsersPageDTO>(
    'GET /api/v2/users',
    { query: ['count', 'after?'] },
  );

  /** Fails with status 410 for a user who has been deleted. */
  readonly getV2 = this.operation<[userId: string], UserDTO>('GET /api/v2/users/{userId}', {
    accept: JSON_OR_TEXT,
  });

  readonly isChatMemberV2 = this.operation<[chatId: string], boolean>(
    'GET /api/v2/users/@me/chats/{chatId}/member-checks',
  );

  readonly isGroupMemberV2 = this.operation<[groupId: string], boolean>(
    'GET /api/v2/users/@me/groups/{groupId}/member-checks',
  );

  readonly updateAbsence = this.operation<[absenceId: string, absence: WriteAbsenceDTO], unknown>(
    'PUT /api/v2/users/@me/absences/{absenceId}',
    { body: 'writeAbsenceDTOCoreApiModel', accept: JSON_OR_TEXT },
  );

  readonly updateMyProfileV2Put = this.operation<[profile: UpdateUserProfileDTO], UserProfileDTO>(
    'PUT /api/v2/users/@me/profile',
    { body: 'updateUserProfileDTOCoreApiModel' },
  );

  readonly updateNotificationDeviceV2 = this.operation<
    [device: NotificationDeviceCreationDTO, kavoPwa?: boolean],
    NotificationDeviceCreationDTO
  >('POST /api/v2/users/@me/devices', {
    body: 'notificationDeviceCreationDTOCoreApiModel',
    headers: ['kavo-pwa?'],
  });

  readonly updateProfileV2Put = this.operation<
    [userId: string, profile: UpdateUserProfileDTO],
    UserProfileDTO
  >('PUT /api/v2/users/{userId}/profile', { body: 'updateUserProfileDTOCoreApiModel' });
}
