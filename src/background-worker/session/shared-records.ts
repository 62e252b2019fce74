import { KEY_VALUE_DATABASE, KEY_VALUE_TABLE } from '@kavo/platform/worker-contract';

type SharedRecord = { key: string; value: unknown };

/** The value that the page stored under a key; absent when it is missing or empty. */
export async function findSharedValue<T>(key: string): Promise<T | undefined> {
  const record = await useTable<SharedRecord | undefined>('readonly', (table) => table.get(key));
  return (record?.value as T) || undefined;
}

export async function readSharedValue<T>(key: string): Promise<T> {
  const value = await findSharedValue<T>(key);
  if (value === undefined) {
    throw new Error(`Could not get item from indexed db for key "${key}"`);
  }
  return value;
}

/** Changes a record that exists: one that a sign-out removed must not come back. */
export async function replaceSharedValue(key: string, value: unknown): Promise<void> {
  await useTable('readwrite', (table) => {
    const request = table.openCursor(key);
    request.onsuccess = () => request.result?.update({ key, value });
    return request;
  });
}

async function useTable<T>(
  mode: IDBTransactionMode,
  use: (table: IDBObjectStore) => IDBRequest<T>,
): Promise<T | undefined> {
  const database = await openDatabase();
  if (!database?.objectStoreNames.contains(KEY_VALUE_TABLE)) {
    database?.close();
    return undefined;
  }
  const transaction = database.transaction(KEY_VALUE_TABLE, mode);
  const request = use(transaction.objectStore(KEY_VALUE_TABLE));
  // Closes once the transaction is over: an open connection would keep a sign-out from deleting the database.
  database.close();
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error);
  });
}

/** Opens the database as the page made it, or nothing when there is none: the worker must not create it. */
function openDatabase(): Promise<IDBDatabase | undefined> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open(KEY_VALUE_DATABASE);
    let isMissing = false;
    request.onupgradeneeded = () => {
      isMissing = true;
      request.transaction?.abort();
    };
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => (isMissing ? resolve(undefined) : reject(request.error));
  });
}
