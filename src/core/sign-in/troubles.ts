import { forgetFirstTime, isFirstTime } from '../start-up/is-first-time';

/** What sends a signed-in page back to the login; each is the name of the text that tells of it. */
export type Trouble = 'accountDeleted' | 'failed' | 'renewalRefused';

const DEED = 'signed in anew';

/**
 * A new sign-in mends most troubles. The same one again in this tab means that it doesn't, and the page says so
 * instead of going round for ever.
 */
export const Troubles = {
  isNew: (trouble: Trouble): boolean => isFirstTime(DEED, trouble),
  /** The step that failed has succeeded. */
  forget: (trouble: Trouble): void => forgetFirstTime(DEED, trouble),
};
