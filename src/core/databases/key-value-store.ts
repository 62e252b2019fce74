import { KEY_VALUE_DATABASE, KEY_VALUE_TABLE } from '@kavo/platform/worker-contract';
import { LocalDatabase } from './local-database';
import { quietly } from './quietly';

interface KeyValueRecord {
  key: string;
  value: unknown;
}

const database = new LocalDatabase(KEY_VALUE_DATABASE, 10, (created) =>
  created.createObjectStore(KEY_VALUE_TABLE, { keyPath: 'key' }),
);

/** One table for everything that is kept under a name; the background worker reads the sign-in's keys from it. */
export const keyValueStore = {
  get: <T>(key: string): Promise<T | undefined> => quietly(() => keyValueStore.read<T>(key)),

  /** Fails where `get` finds nothing: "nobody was signed in here before" and "that cannot be read" must not be the same. */
  read: async <T>(key: string): Promise<T | undefined> => {
    const record = await database.run<KeyValueRecord | undefined>(KEY_VALUE_TABLE, 'readonly', (table) =>
      table.get(key),
    );
    return record?.value as T | undefined;
  },

  put: async (key: string, value: unknown): Promise<void> => {
    await quietly(() => database.run(KEY_VALUE_TABLE, 'readwrite', (table) => table.put({ key, value })));
  },

  remove: async (key: string): Promise<void> => {
    await quietly(() => database.run(KEY_VALUE_TABLE, 'readwrite', (table) => table.delete(key)));
  },

  clearAllBut: async (keptKeys: readonly string[]): Promise<void> => {
    const keys = await quietly(
      () => database.run(KEY_VALUE_TABLE, 'readonly', (table) => table.getAllKeys()),
      [] as IDBValidKey[],
    );
    await Promise.all(
      keys.map(String).map((key) => (keptKeys.includes(key) ? undefined : keyValueStore.remove(key))),
    );
  },

  clearAll: async (): Promise<void> => {
    await quietly(() => database.empty(KEY_VALUE_TABLE));
  },
};
