import { type SrcSetImage } from '../attachments/src-set';
import { type ReactionType } from '../reactions';
import { type AbsenceNote } from './absence-note';

export type SystemRole = 'admin' | 'user';
export type LoginStatus = 'alreadyLoggedIn' | 'neverLoggedIn';

export interface UserProfile {
  department?: string | null;
  jobTitle?: string | null;
  location?: string | null;
  phoneNumber?: string | null;
  mobileNumber?: string | null;
  aboutMe?: string | null;
}

/** A member of the tenant's directory. Optional fields are there only when the server sent them. */
export interface NormalUser {
  id: string;
  status: 'normal';
  firstName?: string | null;
  lastName?: string | null;
  displayName: string | null;
  avatar?: SrcSetImage;
  profile: UserProfile;
  email?: string;
  systemRole?: SystemRole;
  updatedAt: Date;
  /** How this user reacted, in a list of reactions. */
  reactionType?: ReactionType;
  /** Whether the signed-in user may start a private chat with this user. */
  canInteractWithThisUser: boolean;
  absenceNote?: AbsenceNote | null;
  loginStatus?: LoginStatus;
}

/** Somebody who has left: only the id remains. */
export interface DeletedUser {
  id: string;
  status: 'deleted';
}

export type User = NormalUser | DeletedUser;

export function isNormalUser(user: User | null | undefined): user is NormalUser {
  return user?.status === 'normal';
}

export function isDeletedUser(user: User | null | undefined): user is DeletedUser {
  return user?.status === 'deleted';
}

export function isSystemAdmin(user: User | null | undefined): boolean {
  return isNormalUser(user) && user.systemRole === 'admin';
}

/** Orders by first name; users without one come last. */
export function compareByFirstName(a: User, b: User): number {
  const [first, second] = [firstNameOf(a), firstNameOf(b)];
  return Number(!first) - Number(!second) || first.localeCompare(second);
}

const firstNameOf = (user: User) => ifNormalUser(user, ({ firstName }) => firstName, '') ?? '';

export function getProfileField<Field extends keyof UserProfile>(field: Field) {
  return (user: User | null | undefined) => ifNormalUser(user, ({ profile }) => profile[field], null);
}

/** What a function makes of a normal user; for anybody else there is the fallback. */
export function ifNormalUser<T>(
  project: (user: NormalUser) => T,
): (user: User | null | undefined) => T | undefined;
export function ifNormalUser<T, Fallback>(
  user: User | null | undefined,
  project: (user: NormalUser) => T,
  fallback: Fallback,
): T | Fallback;
export function ifNormalUser(
  userOrProject: User | null | undefined | ((user: NormalUser) => unknown),
  project?: (user: NormalUser) => unknown,
  fallback?: unknown,
): unknown {
  if (typeof userOrProject === 'function') {
    return (user: User | null | undefined) => ifNormalUser(user, userOrProject, undefined);
  }
  return project && isNormalUser(userOrProject) ? project(userOrProject) : fallback;
}
