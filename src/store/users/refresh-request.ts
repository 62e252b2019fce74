import { type ShortProfilesRequestDTO } from '@kavo/core-api/users/users.dto';
import { isDeletedUser, isNormalUser, type User } from '@kavo/model/users/user';
import { type UsersState } from './users.state';

const FRESH_FOR = 5 * 60 * 60 * 1000;

/** Asks what has changed of those users who are not known or were last asked about long ago. */
export function buildRefreshRequest(
  ids: readonly string[],
  state: UsersState,
  now = Date.now(),
): ShortProfilesRequestDTO {
  return Object.fromEntries(
    ids
      .filter((id) => needsRefresh(state.entities[id], state.lastUpdateTimes[id], now))
      .map((id) => [id, lastModifiedOf(state.entities[id])]),
  );
}

function needsRefresh(user: User | undefined, lastUpdate: Date | undefined, now: number): boolean {
  // A time in the future counts as old too: the clock of the device may have been ahead.
  return !isDeletedUser(user) && (!user || Math.abs(now - (lastUpdate?.getTime() ?? 0)) >= FRESH_FOR);
}

const lastModifiedOf = (user: User | undefined) =>
  isNormalUser(user) ? Math.ceil(user.updatedAt.getTime() / 1000) : 0;
