import { generateUuid } from '@kavo/platform/text/uuid';
import { Dexie, type Table } from 'dexie';
import { quietly } from './quietly';

/** A write that the user sees as done and that the server has not confirmed yet. */
export interface PendingAction {
  actionType: string;
  actionPayload: Record<string, unknown>;
  clientActionId: string;
  timestamp: Date;
}

const database = new Dexie('kavo-channels-db');
database.version(1).stores({ pendingMessages: 'id, &clientMessageId, channelId, timestamp, pendingState' });
database.version(2).stores({ pendingMessages: null, actions: '&clientActionId, timestamp' });
const actions: Table<PendingAction, string> = database.table('actions');

export const pendingActionsTable = {
  create: async (action: PendingAction): Promise<PendingAction> => {
    await quietly(() => actions.put(action));
    return action;
  },

  listPendingActions: (): Promise<PendingAction[]> =>
    quietly(() => actions.orderBy('timestamp').toArray(), [] as PendingAction[]),

  clearPendingAction: async (clientActionId: string): Promise<void> => {
    await quietly(() => actions.delete(clientActionId));
  },

  clearAll: async (): Promise<void> => {
    await quietly(() => actions.clear());
  },

  teardownDatabase: async (): Promise<void> => {
    await quietly(() => database.delete({ disableAutoOpen: false }));
  },
};

export function toPendingAction(actionType: string, actionPayload: Record<string, unknown>): PendingAction {
  const { clientMessageId } = actionPayload;
  return {
    actionType,
    actionPayload,
    clientActionId: typeof clientMessageId === 'string' && clientMessageId ? clientMessageId : generateUuid(),
    timestamp: new Date(),
  };
}
