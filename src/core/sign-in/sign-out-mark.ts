import { generateUuid } from '@kavo/platform/text/uuid';
import { keyValueStore } from '../databases/key-value-store';

export const SIGN_OUT_MARK_KEY = 'lastSignOut';

/**
 * Another one after every sign-out. All tabs see it change at once, where page storage may still show another tab what
 * has just been removed. It is only ever compared with itself: clocks are set right now and then.
 */
export const SignOutMark = {
  read: (): Promise<string | undefined> => keyValueStore.get<string>(SIGN_OUT_MARK_KEY),
  renew: (): Promise<void> => keyValueStore.put(SIGN_OUT_MARK_KEY, generateUuid()),
};
