import { oneTabAtATime } from '@kavo/platform/worker-contract';
import { teardownAllDB } from '../databases/teardown-all-db';
import { reportError } from '../error-reporting/error-reporting';
import { showNotice } from '../start-up/show-notice';
import { currentActor } from './current-actor';
import { SignOutMark } from './sign-out-mark';
import { TokenStorage } from './token-storage';
import { Troubles, type Trouble } from './troubles';

const LONGEST_LOGOUT = 10_000;

/**
 * Browsers remember pages as they were left, and show them for a moment when somebody presses Back, whoever that is. Chromium and
 * Firefox forget one that a message reaches.
 */
const rememberedPages = new BroadcastChannel('kavo-sign-out');

interface Options {
  logoutUrl: string;
  clientId: string;
  /** The newest: no other ends the session. */
  refreshToken: () => Promise<string | null>;
  /** What needs the user to be signed in still. */
  cleanUp: () => Promise<void>;
}

/** Ends the user's session at the identity server and forgets the tokens, in this order, and leaves the page. */
export class SignOut {
  private running?: Promise<void>;

  constructor(private readonly options: Options) {}

  /** Ends only when the user is signed out: nobody may leave a shared computer believing to be. */
  byUser(): Promise<void> {
    this.running ??= this.tryUntilDone();
    return this.running;
  }

  /** Signs out because the server no longer accepts this sign-in; a new one may mend that. */
  because(trouble: Trouble): Promise<void> {
    this.running ??= this.signInAnew(trouble);
    return this.running;
  }

  private async tryUntilDone(): Promise<void> {
    void showNotice({ text: 'signingOut' });
    // Each time: what failed without a network may succeed now.
    await this.options.cleanUp().catch(reportError);
    if (
      await oneTabAtATime(
        async () => (await this.endSession()) && (await this.forgetTokens({ andData: true })),
        { mayPass: true },
      )
    ) {
      location.replace(`${location.origin}/`);
    } else {
      await new Promise<void>((resolve) => {
        void showNotice({ text: 'signOutFailed', tryAgain: resolve });
      });
      await this.tryUntilDone();
    }
  }

  private async signInAnew(trouble: Trouble): Promise<void> {
    const leave = () => location.replace(`${location.origin}/`);
    if (Troubles.isNew(trouble)) {
      await oneTabAtATime(
        async () => {
          await this.endSession();
          await this.forgetTokens();
        },
        { mayPass: true },
      );
      leave();
    } else {
      Troubles.forget(trouble);
      await showNotice({ text: trouble === 'renewalRefused' ? 'failed' : trouble, tryAgain: leave });
    }
  }

  private async endSession(): Promise<boolean> {
    const { logoutUrl, clientId, refreshToken } = this.options;
    try {
      const token = (await refreshToken()) ?? '';
      const answer = await fetch(logoutUrl, {
        method: 'POST',
        body: new URLSearchParams({ client_id: clientId, refresh_token: token }),
        signal: AbortSignal.timeout(LONGEST_LOGOUT),
      });
      // A gateway may have put a page in its place, such as a login of its own.
      if (answer.ok && !answer.headers.get('content-type')?.startsWith('text/html')) {
        return true;
      }
      const text = await answer.text();
      console.error(`Failed to logout server-side session: ${answer.status} ${text}`);
      // The session has ended already, and no other try will ever find it.
      return answer.status === 400 && text.includes('invalid_grant');
    } catch (error) {
      console.error('Failed to logout server-side session', error);
      return false;
    }
  }

  /** Only who wants to leave takes all data along: who has to sign in anew finds drafts and unsent writes again. */
  private async forgetTokens({ andData = false } = {}): Promise<true> {
    currentActor.forget();
    try {
      await TokenStorage.clear();
      if (andData) {
        await teardownAllDB();
      }
      await SignOutMark.renew();
      localStorage.clear();
      rememberedPages.postMessage('forget');
    } catch (error) {
      reportError(error);
      console.error('Error during logout');
    }
    return true;
  }
}
