import { generateUuid } from '@kavo/platform/text/uuid';
import { keyValueStore } from '../databases/key-value-store';

export const SIGN_OUT_MARK_KEY = 'lastSignOut';

/** None before the first sign-out, and `null` where the device does not tell. */
export type Mark = string | undefined | null;

/**
 * Another one after every sign-out. All tabs see it change at once, where page storage may still show another tab what
 * has just been removed. It is only ever compared with itself: clocks are set right now and then.
 */
export const SignOutMark = {
  read: (): Promise<Mark> => keyValueStore.read<string>(SIGN_OUT_MARK_KEY).catch(() => null),

  /** Whether somebody has signed out since the mark was read. Where the device did not tell it, nobody has. */
  hasChangedSince: async (reading: Promise<Mark>): Promise<boolean> => {
    const [before, now] = await Promise.all([reading, SignOutMark.read()]);
    return before !== null && now !== null && before !== now;
  },

  renew: (): Promise<void> => keyValueStore.put(SIGN_OUT_MARK_KEY, generateUuid()),
};
