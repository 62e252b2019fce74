import { SharedKey } from '@kavo/platform/worker-contract';
import { RUNTIME_CONFIG_KEY } from '../runtime-config/runtime-config';
import { SIGN_OUT_MARK_KEY } from '../sign-in/sign-out-mark';
import { draftsTable } from './drafts-table';
import { clearEmojiFavourites } from './emoji-favourites';
import { keyValueStore } from './key-value-store';
import { pendingActionsTable } from './pending-actions-table';

const LAST_ACTOR_KEY = 'lastActorId';

/** Of the device and of the sign-in that has just been made. */
const KEPT_KEYS = [...Object.values(SharedKey), RUNTIME_CONFIG_KEY, SIGN_OUT_MARK_KEY];

/**
 * Drafts, pending writes and the lists of the last visit belong to whoever they were made for. Where another user signed
 * in on this browser before, they go before anything of the app could read or send them; the same user finds them again.
 */
export async function keepDataOfOneUser(actorId: string): Promise<void> {
  if ((await keyValueStore.get(LAST_ACTOR_KEY)) === actorId) {
    return;
  }
  // The start waits for this, so the databases stay: deleting one waits for every other tab that has it open.
  await Promise.all([
    draftsTable.clearAll(),
    pendingActionsTable.clearAll(),
    keyValueStore.clearAllBut(KEPT_KEYS),
    clearEmojiFavourites(),
  ]);
  await keyValueStore.put(LAST_ACTOR_KEY, actorId);
}
