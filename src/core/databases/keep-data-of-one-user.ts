import { draftsTable } from './drafts-table';
import { keyValueStore } from './key-value-store';
import { pendingActionsTable } from './pending-actions-table';

const LAST_ACTOR_KEY = 'lastActorId';

/**
 * Drafts and pending writes belong to whoever made them. Where another user signed in on this browser before,
 * they go before anything of the app could read or send them; the same user finds them again.
 */
export async function keepDataOfOneUser(actorId: string): Promise<void> {
  if ((await keyValueStore.get(LAST_ACTOR_KEY)) === actorId) {
    return;
  }
  // The start waits for this, so the databases stay: deleting one waits for every other tab that has it open.
  await Promise.all([draftsTable.clearAll(), pendingActionsTable.clearAll()]);
  await keyValueStore.put(LAST_ACTOR_KEY, actorId);
}
