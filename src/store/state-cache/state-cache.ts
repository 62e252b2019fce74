import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { firstValueFrom } from 'rxjs';
import { type StoredState } from './stored-states';

/** Chosen fields of a slice, with the version of their form and the user they belong to. */
export type StateCacheRecord<State> = Partial<State> & { __meta__: { version: string; ownerId?: string } };

interface StateCache<State> {
  saveState: (state: State) => Promise<void>;
  /**
   * The initial state with the kept fields laid over it; fields of another version or user stay out. It waits until the
   * user is known.
   */
  loadState: () => Promise<State>;
}

export function createStateCache<State extends object>(
  featureKey: string,
  { version, newest }: StoredState,
  initialState: State,
  persistedFields: readonly (keyof State)[],
  /** Puts together what this tab has and what another one has stored. */
  join?: (own: State, stored: State) => State,
): StateCache<State> {
  const persisted = (state: Partial<State>): Partial<State> =>
    keepNewest(
      Object.fromEntries(
        persistedFields.filter((field) => field in state).map((field) => [field, state[field]]),
      ) as Partial<State>,
      newest,
    );

  const read = async (): Promise<State> => {
    const record = await keyValueStore.get<StateCacheRecord<State>>(featureKey);
    const isOurs = record?.__meta__?.version === version && record.__meta__.ownerId === currentActor.id;
    return isOurs ? { ...initialState, ...persisted(record) } : initialState;
  };

  return {
    saveState: async (own) => {
      const state = join ? join(own, await read()) : own;
      const ownerId = currentActor.id;
      // What is written after a sign-out would outlive the user.
      if (ownerId) {
        await keyValueStore.put(featureKey, { ...persisted(state), __meta__: { version, ownerId } });
      }
    },

    loadState: async () => {
      await firstValueFrom(currentActor.known$);
      return read();
    },
  };
}

/** An older version may have kept more. */
function keepNewest<State>(state: State, count = Infinity): State {
  const { entities } = state as { entities?: Partial<Record<string, { createdAt: Date }>> };
  const records = Object.entries(entities ?? {});
  if (records.length <= count) {
    return state;
  }
  const time = (record?: { createdAt: Date }) => record?.createdAt.getTime() ?? 0;
  const kept = records.sort(([, a], [, b]) => time(b) - time(a)).slice(0, count);
  return { ...state, entities: Object.fromEntries(kept), ids: kept.map(([id]) => id) };
}
