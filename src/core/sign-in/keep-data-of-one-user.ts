import { draftsTable } from '@kavo/core/databases/drafts-table';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { pendingActionsTable } from '@kavo/core/databases/pending-actions-table';

const LAST_ACTOR_KEY = 'lastActorId';

/**
 * Drafts and pending writes belong to whoever made them. Where another user signed in on this browser before,
 * they go before anything of the app could read or send them; the same user finds them again.
 */
export async function keepDataOfOneUser(actorId: string): Promise<void> {
  const lastActorId = await keyValueStore.get<string>(LAST_ACTOR_KEY);
  if (lastActorId === actorId) {
    return;
  }
  if (lastActorId) {
    await Promise.all([draftsTable.teardownDatabase(), pendingActionsTable.teardownDatabase()]);
  }
  await keyValueStore.put(LAST_ACTOR_KEY, actorId);
}
