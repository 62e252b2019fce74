import { KEY_VALUE_DATABASE, KEY_VALUE_TABLE } from '@kavo/platform/worker-contract';
import { Dexie, type Table } from 'dexie';
import { quietly } from './quietly';

interface KeyValueRecord {
  key: string;
  value: unknown;
}

const database = new Dexie(KEY_VALUE_DATABASE);
database.version(1).stores({ [KEY_VALUE_TABLE]: 'key' });
const records: Table<KeyValueRecord, string> = database.table(KEY_VALUE_TABLE);

/** One table for everything that is kept under a name; the background worker reads the sign-in's keys from it. */
export const keyValueStore = {
  get: <T>(key: string): Promise<T | undefined> =>
    quietly(async () => (await records.get(key))?.value as T | undefined),

  put: async (key: string, value: unknown): Promise<void> => {
    await quietly(() => records.put({ key, value }));
  },

  remove: async (key: string): Promise<void> => {
    await quietly(() => records.delete(key));
  },

  teardownDatabase: async (): Promise<void> => {
    await quietly(() => database.delete({ disableAutoOpen: false }));
  },
};
