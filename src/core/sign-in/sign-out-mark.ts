import { keyValueStore } from '../databases/key-value-store';

const KEY = 'lastSignOut';

/**
 * The moment of the last sign-out, by the clock of the device. All tabs see it change at once, where page storage may
 * still show another tab what has just been removed.
 */
export const SignOutMark = {
  read: (): Promise<number | undefined> => keyValueStore.get<number>(KEY),
  renew: (): Promise<void> => keyValueStore.put(KEY, Date.now()),
};
