import { type AttachedUsers } from '@kavo/real-time/real-time.actions';

/** What any action of the app may say about people, whatever its type; the users store listens to it. */
export interface UserReferences {
  /** People who must be known and fresh to show what the action brings. Entries may be empty. */
  requestUserIds?: readonly (string | null | undefined)[];
  /** People whom the action brings along. */
  attachedUsers?: AttachedUsers;
}
