import { BehaviorSubject, filter, firstValueFrom } from 'rxjs';
import { LocalDatabase } from './local-database';
import { quietly } from './quietly';

/** Names one autosaved draft: the kind of place it was typed in, and which one of them. */
export interface DraftIdentity {
  owner: string;
  ID: string;
}

/** Of a dialog in which something new is written. By its name one is asked about it before a sign-out. */
export interface NewItemIdentity extends DraftIdentity {
  owner: `create-${string}`;
}

export interface DraftRecord extends DraftIdentity {
  /** Missing once it was sent or emptied. */
  payload?: unknown;
  /** A new one with every change. The message or task that is sent has the id of its draft: so a draft counts as sent. */
  id?: string;
  /** The server has refused it, and its text stands in the field again. */
  isRefused?: boolean;
}

const TABLE = 'drafts';

const database = new LocalDatabase('kavo-drafts', 10, (created) =>
  created.createObjectStore(TABLE, { keyPath: ['owner', 'ID'] }),
);

const write = (request: (table: IDBObjectStore) => IDBRequest) =>
  quietly(() => database.run(TABLE, 'readwrite', request).then(() => true), false);

const isWithheld = new BehaviorSubject(false);

export const draftsTable = {
  /** As long as it cannot be read who was signed in here last, no draft is shown: it may be another person's. */
  withhold: (value: boolean): void => {
    isWithheld.next(value);
  },

  /** Answers whether the device has kept it. */
  put: (record: DraftRecord): Promise<boolean> => write((table) => table.put(record)),

  /** Waits as long as the database hangs, and as long as the drafts are withheld. */
  get: ({ owner, ID }: DraftIdentity): Promise<DraftRecord | undefined> =>
    quietly(async () => {
      await firstValueFrom(isWithheld.pipe(filter((value) => !value)));
      return database.request<DraftRecord | undefined>(TABLE, 'readonly', (table) => table.get([owner, ID]));
    }),

  /** Waits as long as the database hangs. */
  find: (isSought: (draft: DraftRecord) => boolean): Promise<DraftRecord | undefined> =>
    quietly(async () => {
      const all = await database.request<DraftRecord[]>(TABLE, 'readonly', (table) => table.getAll());
      return all.find(isSought);
    }),

  list: (): Promise<DraftRecord[]> =>
    quietly(async () => {
      const records = await database.run<DraftRecord[]>(TABLE, 'readonly', (table) => table.getAll());
      return isWithheld.value ? [] : records;
    }, [] as DraftRecord[]),

  /** Ends when all that was written by now is kept, however long it takes. */
  settle: async (): Promise<void> => {
    await quietly(() => database.request(TABLE, 'readonly', (table) => table.count()));
  },

  clearAll: async (): Promise<void> => {
    await quietly(() => database.empty(TABLE));
  },
};

export function isDraftIdentity(value: unknown): value is DraftIdentity {
  const { owner, ID } = (value ?? {}) as Partial<Record<keyof DraftIdentity, unknown>>;
  return [owner, ID].every((part) => typeof part === 'string' && part !== '');
}

export function flattenDraftIdentity(value: unknown): string | null {
  return isDraftIdentity(value) ? `${value.owner}+${value.ID}` : null;
}
