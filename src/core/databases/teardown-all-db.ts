import { draftsTable } from './drafts-table';
import { keyValueStore } from './key-value-store';
import { pendingActionsTable } from './pending-actions-table';

/** Deletes everything that the client keeps in local databases; the next use creates them empty. */
export async function teardownAllDB(): Promise<void> {
  await Promise.all([
    pendingActionsTable.teardownDatabase(),
    keyValueStore.teardownDatabase(),
    draftsTable.teardownDatabase(),
  ]);
}
