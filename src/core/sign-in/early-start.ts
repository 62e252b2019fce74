import { type LoginAnswer } from './callback-parser';
import { type Mark } from './sign-out-mark';
import { type TokenAnswer } from './token-answer';

/** What the start page has begun before the app's code was there. */
export interface EarlyStart {
  /** The page is on its way to the login, and the app need not start. */
  isLeaving?: boolean;
  /** Read already; an answer can be read only once. */
  answer?: LoginAnswer;
  tokens?: Promise<TokenAnswer>;
  /** The mark of the last sign-out before the tokens were asked for. */
  signOutMark?: Promise<Mark>;
}

/** A development build's start page begins nothing. */
export function earlyStart(): EarlyStart | undefined {
  return (window as { earlyStart?: EarlyStart }).earlyStart;
}
