import { draftsTable } from './drafts-table';
import { clearEmojiFavourites } from './emoji-favourites';
import { keyValueStore } from './key-value-store';
import { pendingActionsTable } from './pending-actions-table';

/**
 * Empties everything that the client keeps in local databases. They themselves stay: deleting one waits for every tab
 * that has it open, also for one that sleeps, and whoever signs out cannot.
 */
export async function teardownAllDB(): Promise<void> {
  await Promise.all([
    pendingActionsTable.clearAll(),
    keyValueStore.clearAll(),
    draftsTable.clearAll(),
    clearEmojiFavourites(),
  ]);
}
