import { generateUuid } from '@kavo/platform/text/uuid';
import { LocalDatabase } from './local-database';
import { quietly } from './quietly';
import { Unkept } from './unkept';

/** A write that the user sees as done and that the server has not confirmed yet. */
export interface PendingAction {
  actionType: string;
  actionPayload: Record<string, unknown>;
  clientActionId: string;
  timestamp: Date;
  /** Whose write it is: nobody else may send it. */
  ownerId?: string;
  /** The server has refused it. It stays until its text stands in a field again. */
  isRefused?: boolean;
}

const TABLE = 'actions';
/** The table that the first version of this database had. */
const FORMER_TABLE = 'pendingMessages';

const database = new LocalDatabase('kavo-channels-db', 20, (created) => {
  if (created.objectStoreNames.contains(FORMER_TABLE)) {
    created.deleteObjectStore(FORMER_TABLE);
  }
  created.createObjectStore(TABLE, { keyPath: 'clientActionId' }).createIndex('timestamp', 'timestamp');
});

/** Answers whether the device has kept it. */
const write = (request: (table: IDBObjectStore) => IDBRequest) =>
  quietly(() => database.run(TABLE, 'readwrite', request).then(() => true), false);

const unkept = new Unkept();

export const pendingActionsTable = {
  create: async (action: PendingAction): Promise<PendingAction> => {
    unkept.note(action.clientActionId, await write((table) => table.put(action)));
    return action;
  },

  listPendingActions: (): Promise<PendingAction[]> =>
    quietly(
      () => database.run<PendingAction[]>(TABLE, 'readonly', (table) => table.index('timestamp').getAll()),
      [] as PendingAction[],
    ),

  get: (clientActionId: string): Promise<PendingAction | undefined> =>
    quietly(() =>
      database.run<PendingAction | undefined>(TABLE, 'readonly', (table) => table.get(clientActionId)),
    ),

  /** Of one that is a draft again the device lets go once it `isKept` as that. */
  clearPendingAction: async (clientActionId: string, isKept?: Promise<void>): Promise<void> => {
    unkept.note(clientActionId, true);
    await isKept;
    await write((table) => table.delete(clientActionId));
  },

  clearAll: async (): Promise<void> => {
    await quietly(() => database.empty(TABLE));
  },
};

/** The time of the newest write. The next one gets a later time also in the same millisecond, for times are their order. */
let latest = 0;

export function toPendingAction(actionType: string, actionPayload: Record<string, unknown>): PendingAction {
  const { clientMessageId } = actionPayload;
  latest = Math.max(Date.now(), latest + 1);
  return {
    actionType,
    actionPayload,
    clientActionId: typeof clientMessageId === 'string' && clientMessageId ? clientMessageId : generateUuid(),
    timestamp: new Date(latest),
  };
}
