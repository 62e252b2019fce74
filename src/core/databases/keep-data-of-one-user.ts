import { SharedKey } from '@kavo/platform/worker-contract';
import { RUNTIME_CONFIG_KEY } from '../runtime-config/runtime-config';
import { ID_TOKEN } from '../sign-in/held-tokens';
import { SIGN_OUT_MARK_KEY } from '../sign-in/sign-out-mark';
import { draftsTable } from './drafts-table';
import { clearEmojiFavourites } from './emoji-favourites';
import { keyValueStore } from './key-value-store';
import { pendingActionsTable } from './pending-actions-table';

/** In page storage: the server has been told that this user is there. */
export const LOGIN_STATUS_KEY = 'login_status';

const LAST_ACTOR_KEY = 'lastActorId';
/** In milliseconds. */
const NEXT_TRY = 5000;

/** These belong to the device, or to the new user's sign-in, which has just been made. */
const KEPT_KEYS = [...Object.values(SharedKey), ID_TOKEN, RUNTIME_CONFIG_KEY, SIGN_OUT_MARK_KEY];

/**
 * Drafts, pending writes and the lists of the last visit belong to whoever they were made for. Where another user signed
 * in on this browser before, they go before anything of the app could read or send them; the same user finds them again.
 * While it cannot be read who that was, drafts are neither shown nor deleted; pending writes name their owner themselves.
 */
export async function keepDataOfOneUser(actorId: string): Promise<void> {
  let lastActorId: string | undefined;
  try {
    lastActorId = await keyValueStore.read<string>(LAST_ACTOR_KEY);
  } catch {
    draftsTable.withhold(true);
    setTimeout(() => void keepDataOfOneUser(actorId), NEXT_TRY);
    return;
  }
  if (lastActorId !== actorId) {
    localStorage.removeItem(LOGIN_STATUS_KEY);
    // The start waits for this, so the databases stay: deleting one waits for every other tab that has it open.
    await Promise.all([
      draftsTable.clearAll(),
      pendingActionsTable.clearAll(),
      keyValueStore.clearAllBut(KEPT_KEYS),
      clearEmojiFavourites(),
    ]);
    await keyValueStore.put(LAST_ACTOR_KEY, actorId);
  }
  draftsTable.withhold(false);
}
