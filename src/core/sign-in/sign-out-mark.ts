import { generateUuid } from '@kavo/platform/text/uuid';
import { keyValueStore } from '../databases/key-value-store';

const KEY = 'lastSignOut';

/**
 * Changes with every sign-out, in all tabs at the same moment: page storage may still show another tab what has just been
 * removed.
 */
export const SignOutMark = {
  read: (): Promise<string | undefined> => keyValueStore.get<string>(KEY),
  renew: (): Promise<void> => keyValueStore.put(KEY, generateUuid()),
};
