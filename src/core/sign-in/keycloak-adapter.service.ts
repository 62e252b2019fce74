import { HttpClient, HttpErrorResponse, HttpParams } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { retryWithPolicy } from '@kavo/platform/requests/retry-with-policy';
import { generateUuid } from '@kavo/platform/text/uuid';
import { waitUntilOnline } from '@kavo/platform/requests/wait-until-online';
import { SharedKey } from '@kavo/platform/worker-contract';
import { AsyncSubject, defer, of, switchMap, tap, throwError, type Observable } from 'rxjs';
import { reportError } from '../error-reporting/error-reporting';
import { CallbackParser, type LoginAnswer } from './callback-parser';
import { CallbackStorage } from './callback-storage';
import { cleanLocalStorageFromLib } from './clean-local-storage-from-lib';
import { GO_TO_LOGIN } from './go-to-login.token';
import { HeldTokens, type IdTokenClaims } from './held-tokens';
import {
  endpointsOf,
  type AccountManagementEndpoints,
  type KeycloakConfig,
  type KeycloakEndpoints,
} from './keycloak-config';
import { LoginFailures } from './login-failures';
import { TokenStorage } from './token-storage';

interface TokenAnswer {
  access_token?: string;
  refresh_token?: string;
  id_token?: string;
}

const MOST_WAITING_CALLERS = 21;
const LONGEST_LOGOUT = 10_000;
const REFRESH_FAILED = '[Keycloak Service] Keycloak Token Request failed';

/** Signs the user in at the tenant's identity server and keeps the access token fresh. */
@Injectable({ providedIn: 'root' })
export class KeycloakAdapterService {
  private readonly http = inject(HttpClient);
  private readonly goToLogin = inject(GO_TO_LOGIN);

  private readonly tokens = new HeldTokens();

  accountManagementEndpoints!: AccountManagementEndpoints;

  private config!: KeycloakConfig;
  private endpoints!: KeycloakEndpoints;
  private callbackParser!: CallbackParser;
  private loginUrl!: string;
  private refreshQueue: AsyncSubject<string>[] = [];
  private isRefreshing = false;
  private signingOut?: Promise<void>;

  get authenticated(): boolean {
    return this.tokens.refresh !== null;
  }

  get token(): string | null {
    return this.tokens.access;
  }

  get idTokenParsed(): IdTokenClaims | undefined {
    return this.tokens.idClaims;
  }

  getRealmUrl(): string {
    return this.endpoints.realmUrl;
  }

  /** True when the user is signed in; false when the page is on its way to the identity server. */
  async init(config: KeycloakConfig): Promise<boolean> {
    cleanLocalStorageFromLib();
    this.configure(config);
    const answer = CallbackParser.parseCallback(location.href, this.callbackParser.redirectUri());
    if (answer?.valid) {
      // The answer leaves the address bar, so that a reload does not meet it again.
      history.replaceState(history.state, '', answer.newUrl);
    }
    if (await this.handleCallback(answer)) {
      LoginFailures.reset();
      return true;
    }
    if (answer?.state && LoginFailures.isOneTooMany()) {
      throw new Error('The identity server sent no usable answer several times in a row');
    }
    this.goToLogin(this.loginUrl);
    return false;
  }

  configure(config: KeycloakConfig): void {
    const { accountManagementBase, ...endpoints } = endpointsOf(config);
    this.config = config;
    this.endpoints = endpoints;
    this.accountManagementEndpoints = { accountManagementBase };
    this.callbackParser = new CallbackParser(config);
    this.loginUrl = this.createLoginUrl();
    this.tokens.load();
    TokenStorage.setItem(SharedKey.signInConfig, config);
  }

  createLoginUrl(): string {
    const state = generateUuid();
    const redirectUri = this.callbackParser.redirectUri();
    CallbackStorage.add({ state, nonce: generateUuid(), redirectUri });
    const parameters = {
      client_id: this.config.clientId,
      redirect_uri: redirectUri,
      state,
      response_mode: 'fragment',
      response_type: 'code',
      scope: 'openid offline_access',
    };
    const query = Object.entries(parameters).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
    return `${this.endpoints.authorizeUrl}?${query.join('&')}`;
  }

  /** Redeems the code of a valid answer. A code that brings no tokens is no sign-in. */
  async handleCallback(answer: LoginAnswer | undefined): Promise<boolean> {
    if (!answer?.valid || !answer.code) {
      return false;
    }
    try {
      await this.redeemAuthorizationToken(answer.code);
      return this.authenticated && this.token !== null && this.idTokenParsed !== undefined;
    } catch (error) {
      reportError(error);
      return false;
    }
  }

  async redeemAuthorizationToken(code: string): Promise<void> {
    const answer = await this.postForm(this.endpoints.tokenUrl, {
      grant_type: 'authorization_code',
      code,
      client_id: this.config.clientId,
      redirect_uri: this.callbackParser.redirectUri(),
      json: 'true',
    });
    if (!answer.ok) {
      throw new Error(`[Keycloak Service] The login's code was refused with status ${answer.status}`);
    }
    this.keepTokens((await answer.json()) as TokenAnswer);
  }

  setToken(tokens: { token?: string; refreshToken?: string; idToken?: string }): void {
    this.tokens.keep(tokens);
  }

  /** One access token that is good for some minutes. The renewal starts at the call, also when nobody subscribes. */
  updateToken$(): Observable<string> {
    const refreshToken = this.tokens.refresh;
    if (!refreshToken) {
      return throwError(() => '[Keycloak Service] No Refresh Token');
    }
    if (!this.tokens.isAccessDue()) {
      return of(this.token as string);
    }
    if (this.refreshQueue.length >= MOST_WAITING_CALLERS) {
      const error = new Error('[Keycloak Service] Refresh Queue is overflowing');
      this.clearRefreshQueueWithError(error);
      return throwError(() => error);
    }
    const caller = new AsyncSubject<string>();
    this.refreshQueue.push(caller);
    console.log(`[Keycloak Service] Token Update Necessary, RefreshQueue.Length=${this.refreshQueue.length}`);
    if (!this.isRefreshing) {
      this.refresh(refreshToken);
    }
    return caller.asObservable();
  }

  redeemRefreshToken(refreshToken: string): Observable<TokenAnswer> {
    const body = new HttpParams({
      fromObject: {
        grant_type: 'refresh_token',
        refresh_token: refreshToken,
        client_id: this.config.clientId,
        json: 'true',
      },
    });
    return defer(() => waitUntilOnline()).pipe(
      switchMap(() => this.http.post<TokenAnswer>(this.endpoints.tokenUrl, body)),
      retryWithPolicy({
        startDelay: 1000,
        maxDelay: 5000,
        retryCondition: (error) => error instanceof HttpErrorResponse && [0, 502].includes(error.status),
      }),
    );
  }

  onRedeemRefreshTokenSuccess(answer: TokenAnswer): void {
    if (this.signingOut) {
      // Kept now, the tokens would outlive the sign-out.
      return;
    }
    this.keepTokens(answer);
    if (this.token) {
      this.clearRefreshQueueWithToken(this.token);
    } else {
      this.clearRefreshQueueWithError(REFRESH_FAILED);
    }
  }

  onRedeemRefreshTokenError(error: unknown): void {
    reportError(error);
    const { status, error: body } = error as Partial<HttpErrorResponse>;
    if (status === 400 || (body as { error?: string } | undefined)?.error === 'invalid_grant') {
      console.error('[Keycloak Service] Bad Request or Grant, logging out');
      void this.logout();
      return;
    }
    console.error(REFRESH_FAILED);
    this.clearRefreshQueueWithError(REFRESH_FAILED);
  }

  clearRefreshQueueWithToken(token: string): void {
    this.emptyRefreshQueue((caller) => {
      caller.next(token);
      caller.complete();
    });
  }

  clearRefreshQueueWithError(error: unknown): void {
    this.emptyRefreshQueue((caller) => caller.error(error));
  }

  /** Ends on the origin's root address, whatever fails on the way. Several reasons to sign out make one sign-out. */
  logout(): Promise<void> {
    this.signingOut ??= this.signOut();
    return this.signingOut;
  }

  async logoutSession(): Promise<void> {
    try {
      const answer = await this.postForm(
        this.endpoints.logoutUrl,
        { client_id: this.config.clientId, refresh_token: this.tokens.refresh ?? '' },
        AbortSignal.timeout(LONGEST_LOGOUT),
      );
      if (!answer.ok) {
        console.error(`Failed to logout server-side session: ${answer.status} ${await answer.text()}`);
      }
    } catch (error) {
      console.error('Failed to logout server-side session', error);
    }
  }

  private async signOut(): Promise<void> {
    try {
      TokenStorage.clear();
    } catch (error) {
      reportError(error);
      console.error('Error during logout');
    }
    await this.logoutSession();
    localStorage.clear();
    location.replace(`${location.origin}/`);
  }

  private refresh(refreshToken: string): void {
    this.isRefreshing = true;
    const end = () => (this.isRefreshing = false);
    this.redeemRefreshToken(refreshToken)
      .pipe(
        // Before the callers are served: one of them may ask again at once.
        tap({ next: end, error: end, complete: end }),
        // An answer that cannot be read fails the callers like an error does.
        tap((answer) => this.onRedeemRefreshTokenSuccess(answer)),
      )
      .subscribe({ error: (error: unknown) => this.onRedeemRefreshTokenError(error) });
  }

  private keepTokens(answer: TokenAnswer): void {
    this.setToken({
      token: answer.access_token,
      refreshToken: answer.refresh_token,
      idToken: answer.id_token,
    });
  }

  /** The latest caller is served first; one that asks again while it is served finds an empty queue. */
  private emptyRefreshQueue(serve: (caller: AsyncSubject<string>) => void): void {
    const callers = this.refreshQueue.reverse();
    this.refreshQueue = [];
    callers.forEach(serve);
  }

  private postForm(url: string, fields: Record<string, string>, signal?: AbortSignal): Promise<Response> {
    return fetch(url, { method: 'POST', body: new URLSearchParams(fields), signal });
  }
}
