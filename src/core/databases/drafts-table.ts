import { Dexie, type Table } from 'dexie';
import { quietly } from './quietly';

/** Names one autosaved draft: the kind of place it was typed in, and which one of them. */
export interface DraftIdentity {
  owner: string;
  ID: string;
}

export interface DraftRecord extends DraftIdentity {
  payload?: unknown;
}

const database = new Dexie('kavo-drafts');
database.version(1).stores({ drafts: '[owner+ID]' });
const drafts: Table<DraftRecord, [string, string]> = database.table('drafts');

export const draftsTable = {
  put: async (record: DraftRecord): Promise<void> => {
    await quietly(() => drafts.put(record));
  },

  get: <T>({ owner, ID }: DraftIdentity): Promise<T | null | undefined> =>
    quietly(async () => ((await drafts.get([owner, ID]))?.payload as T) || null),

  clear: async ({ owner, ID }: DraftIdentity): Promise<void> => {
    await quietly(() => drafts.put({ owner, ID }));
  },

  clearAll: async (): Promise<void> => {
    await quietly(() => drafts.clear());
  },

  teardownDatabase: async (): Promise<void> => {
    await quietly(() => database.delete({ disableAutoOpen: false }));
  },
};

export function isDraftIdentity(value: unknown): value is DraftIdentity {
  const { owner, ID } = (value ?? {}) as Partial<Record<keyof DraftIdentity, unknown>>;
  return [owner, ID].every((part) => typeof part === 'string' && part !== '');
}

export function flattenDraftIdentity(value: unknown): string | null {
  return isDraftIdentity(value) ? `${value.owner}+${value.ID}` : null;
}
