import { HttpErrorResponse, HttpParams, type HttpClient } from '@angular/common/http';
import { retryWithPolicy } from '@kavo/platform/requests/retry-with-policy';
import { waitUntilOnline } from '@kavo/platform/requests/wait-until-online';
import { isOutOfReach, LONGEST_RENEWAL, oneTabAtATime } from '@kavo/platform/worker-contract';
import {
  AsyncSubject,
  defer,
  finalize,
  firstValueFrom,
  of,
  switchMap,
  tap,
  throwError,
  type Observable,
} from 'rxjs';
import { reportError } from '../error-reporting/error-reporting';
import { type HeldTokens } from './held-tokens';
import { SignOutMark } from './sign-out-mark';
import { toTokens, type TokenAnswer } from './token-answer';
import { Troubles } from './troubles';

const MOST_WAITING_CALLERS = 21;
const FAILED = '[Keycloak Service] Keycloak Token Request failed';

interface Options {
  http: HttpClient;
  tokens: HeldTokens;
  tokenUrl: string;
  clientId: string;
  /** The identity server will never accept the refresh token again. */
  onRefused: () => void;
}

/** Keeps the access token fresh. Everybody who finds it due waits for the same request. */
export class TokenRenewal {
  private waiting: AsyncSubject<string>[] = [];
  private isRunning = false;
  private isOver = false;
  private signOutMark = SignOutMark.read();
  private redeemed: string | null = null;

  constructor(private readonly options: Options) {}

  /** One access token that is good for some minutes. The renewal starts at the call, also when nobody subscribes. */
  updateToken$(): Observable<string> {
    const { tokens } = this.options;
    if (!tokens.refresh) {
      return throwError(() => '[Keycloak Service] No Refresh Token');
    }
    if (!tokens.isAccessDue()) {
      return of(tokens.access as string);
    }
    if (this.waiting.length >= MOST_WAITING_CALLERS) {
      const error = new Error('[Keycloak Service] Refresh Queue is overflowing');
      this.serve((caller) => caller.error(error));
      return throwError(() => error);
    }
    const caller = new AsyncSubject<string>();
    this.waiting.push(caller);
    console.log(`[Keycloak Service] Token Update Necessary, RefreshQueue.Length=${this.waiting.length}`);
    if (!this.isRunning) {
      this.start();
    }
    // A page that was left long ago takes nobody's place.
    return caller.pipe(finalize(() => (this.waiting = this.waiting.filter((each) => each !== caller))));
  }

  /** Tokens of a new sign-in: a sign-out before it no longer matters. */
  begin(): void {
    this.signOutMark = SignOutMark.read();
  }

  /** The user signs out: tokens that come now would outlive that. */
  end(): void {
    this.isOver = true;
  }

  /** The sign-out has failed, and what comes before another try needs tokens. */
  resume(): void {
    this.isOver = false;
  }

  private start(): void {
    this.isRunning = true;
    const end = () => (this.isRunning = false);
    defer(() => waitUntilOnline())
      .pipe(
        // The lock is free between the tries: who waits for a network holds nobody up.
        switchMap(() => oneTabAtATime(() => this.renew())),
        retryWithPolicy({
          startDelay: 1000,
          maxDelay: 5000,
          retryCondition: (error) =>
            error instanceof HttpErrorResponse && (error.status === 0 || isOutOfReach(error.status)),
        }),
        // Before the callers are served: one of them may ask again at once.
        tap({ next: end, error: end, complete: end }),
      )
      .subscribe({ next: () => this.onSuccess(), error: (error: unknown) => this.onError(error) });
  }

  /**
   * The identity server may take each refresh token once only. So all tabs and the background worker renew one after the
   * other, and whoever finds new tokens takes those.
   */
  private async renew(): Promise<void> {
    const { tokens } = this.options;
    await tokens.takeNewer();
    const { refresh } = tokens;
    this.redeemed = refresh;
    if (!refresh || !tokens.isAccessDue()) {
      return;
    }
    const answer = await this.redeem(refresh).catch(async (error: unknown) => {
      await tokens.takeNewer();
      throw error;
    });
    // Those of another tab, taken over meanwhile, may be of a newer sign-in.
    if (tokens.refresh === refresh) {
      tokens.hold(toTokens(answer));
    }
    // Another tab may have signed out while the answer was on its way, and whoever signs out here needs them only now.
    if (!this.isOver && !(await SignOutMark.hasChangedSince(this.signOutMark))) {
      await tokens.store();
    }
  }

  private redeem(refreshToken: string): Promise<TokenAnswer> {
    const { http, tokenUrl, clientId } = this.options;
    const body = new HttpParams({
      fromObject: {
        grant_type: 'refresh_token',
        refresh_token: refreshToken,
        client_id: clientId,
        json: 'true',
      },
    });
    return firstValueFrom(http.post<TokenAnswer>(tokenUrl, body, { timeout: LONGEST_RENEWAL }));
  }

  private onSuccess(): void {
    const { access } = this.options.tokens;
    if (this.isOver) {
      // The user is signing out: the tokens are for that request only, and are not stored.
      return;
    }
    if (access) {
      Troubles.forget('renewalRefused');
      this.serve((caller) => {
        caller.next(access);
        caller.complete();
      });
    } else {
      this.serve((caller) => caller.error(FAILED));
    }
  }

  private onError(error: unknown): void {
    const { refresh } = this.options.tokens;
    if (refresh && refresh !== this.redeemed) {
      // The refused token was of an earlier sign-in, or spent; there is a newer one to try.
      this.start();
      return;
    }
    reportError(error);
    const { status, error: body } = error as Partial<HttpErrorResponse>;
    if (status === 400 || (body as { error?: string } | undefined)?.error === 'invalid_grant') {
      console.error('[Keycloak Service] Bad Request or Grant, logging out');
      this.options.onRefused();
      return;
    }
    console.error(FAILED);
    this.serve((caller) => caller.error(FAILED));
  }

  /** The latest caller is served first; one that asks again while it is served finds an empty queue. */
  private serve(answer: (caller: AsyncSubject<string>) => void): void {
    const callers = this.waiting.reverse();
    this.waiting = [];
    callers.forEach(answer);
  }
}
