import {
  type UpdateUserProfileDTO,
  type UserDTO,
  type UserProfileDTO,
  type UserReactionDTO,
} from '@kavo/core-api/users/users.dto';
import { toAvatar } from '../attachments/src-set';
import { EPOCH, readDate, readId, readName, readOptionalText } from '../read-field';
import { mapReactionType } from '../reactions';
import { mapCurrentAbsence } from './absence-note.mapper';
import { type DeletedUser, type NormalUser, type User, type UserProfile } from './user';

export const mapUserAvatar = toAvatar;

/** A new record is laid over the held one, so a field that the server left out must be left out here too. */
export function mapUser(dto: UserDTO): NormalUser {
  return {
    ...mapPerson(dto),
    ...('email' in dto && { email: dto.email }),
    ...('system_role' in dto && { systemRole: dto.system_role === 'ADMIN' ? 'admin' : 'user' }),
    ...('current_absence' in dto && { absenceNote: mapCurrentAbsence(dto.current_absence) }),
    ...('login_status' in dto && {
      loginStatus: dto.login_status === 'ALREADY_LOGGED_IN' ? 'alreadyLoggedIn' : 'neverLoggedIn',
    }),
  };
}

export function mapUserOrDeleted(dto: UserDTO): User {
  return dto.deleted ? mapDeletedUser(dto.user_id) : mapUser(dto);
}

export function mapDeletedUser(id: string): DeletedUser {
  return { id: readId(id), status: 'deleted' };
}

export function mapReactionUser({ short_user, reaction_type }: UserReactionDTO): NormalUser {
  return { ...mapPerson(short_user), reactionType: mapReactionType(reaction_type) };
}

export function mapProfile(dto: UserProfileDTO | null | undefined): UserProfile {
  return {
    department: readOptionalText(dto?.department, readName),
    jobTitle: readOptionalText(dto?.job_title, readName),
    location: readOptionalText(dto?.location, readName),
    phoneNumber: readOptionalText(dto?.phone_number, readName),
    mobileNumber: readOptionalText(dto?.mobile_number, readName),
    aboutMe: readOptionalText(dto?.about_me_text),
  };
}

export function mapProfileToDto(profile: UserProfile | null | undefined): UpdateUserProfileDTO {
  return {
    department: profile?.department,
    job_title: profile?.jobTitle,
    phone_number: profile?.phoneNumber,
    mobile_number: profile?.mobileNumber,
    about_me_text: profile?.aboutMe,
    location: profile?.location,
  };
}

/** Without a file the avatar is removed. */
export function mapProfilePictureToDto(fileId: string | null): UpdateUserProfileDTO {
  return { profile_picture: fileId };
}

function mapPerson(dto: UserDTO): NormalUser {
  const firstName = readOptionalText(dto.first_name, readName);
  const lastName = readOptionalText(dto.last_name, readName);
  return {
    id: readId(dto.user_id),
    status: 'normal',
    firstName,
    lastName,
    displayName: [firstName, lastName].filter(Boolean).join(' ') || null,
    avatar: mapUserAvatar(dto.user_profile?.profile_picture),
    profile: mapProfile(dto.user_profile),
    updatedAt: readDate(dto.last_modified, EPOCH),
    canInteractWithThisUser: dto.can_interact_with_this_user ?? false,
  };
}
