import { HttpClient } from '@angular/common/http';
import { inject, Injectable, Injector } from '@angular/core';
import { isAndroidNative } from '@kavo/platform/device/platform-flags';
import { oneTabAtATime, SharedKey } from '@kavo/platform/worker-contract';
import { type Observable } from 'rxjs';
import { keyValueStore } from '../databases/key-value-store';
import { reportError } from '../error-reporting/error-reporting';
import { coverPage } from '../start-up/notice-page';
import { CallbackParser, type LoginAnswer } from './callback-parser';
import { cleanLocalStorageFromLib } from './clean-local-storage-from-lib';
import { GO_TO_LOGIN } from './go-to-login.token';
import { earlyStart } from './early-start';
import { HeldTokens, type IdTokenClaims, type Tokens } from './held-tokens';
import {
  endpointsOf,
  type AccountManagementEndpoints,
  type KeycloakConfig,
  type KeycloakEndpoints,
} from './keycloak-config';
import { currentActor } from './current-actor';
import { createLoginAddress } from './login-address';
import { LogoutHandler } from './logout-handler';
import { redeemCode } from './redeem-code';
import { SignOut } from './sign-out';
import { SignOutMark } from './sign-out-mark';
import { toTokens } from './token-answer';
import { TokenRenewal } from './token-renewal';
import { TokenStorage } from './token-storage';
import { Troubles, type Trouble } from './troubles';

/** Signs the user in at the tenant's identity server. */
@Injectable({ providedIn: 'root' })
export class KeycloakAdapterService {
  private readonly http = inject(HttpClient);
  private readonly goToLogin = inject(GO_TO_LOGIN);
  private readonly injector = inject(Injector);
  private readonly tokens = new HeldTokens();

  accountManagementEndpoints!: AccountManagementEndpoints;

  private config!: KeycloakConfig;
  private endpoints!: KeycloakEndpoints;
  private renewal!: TokenRenewal;
  private signOut!: SignOut;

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
    const answer =
      earlyStart()?.answer ?? CallbackParser.takeAnswer(this.config.redirectUri || location.href);
    if (await this.handleCallback(answer)) {
      Troubles.forget('failed');
      return true;
    }
    if (answer && !Troubles.isNew('failed')) {
      Troubles.forget('failed');
      throw new Error('The identity server sent no usable answer twice in a row');
    }
    const loginUrl = createLoginAddress(this.endpoints.authorizeUrl, this.config);
    if (isAndroidNative) {
      const { logInOnAndroid } = await import('./android-login');
      await logInOnAndroid(loginUrl, (code) => this.handleCallback({ valid: true, code }));
      return true;
    }
    this.goToLogin(loginUrl);
    return false;
  }

  configure(config: KeycloakConfig): void {
    const { accountManagementBase, ...endpoints } = endpointsOf(config);
    const { clientId } = config;
    this.config = config;
    this.endpoints = endpoints;
    this.accountManagementEndpoints = { accountManagementBase };
    this.tokens.load();
    this.signOut = new SignOut({
      logoutUrl: endpoints.logoutUrl,
      clientId,
      refreshToken: async () => {
        await this.tokens.takeNewer();
        return this.tokens.refresh;
      },
      cleanUp: async () => {
        this.renewal.resume();
        try {
          // Looked up late, for it sends requests, which need this service.
          await this.injector.get(LogoutHandler).onLogout();
        } finally {
          this.renewal.end();
        }
      },
    });
    this.renewal = new TokenRenewal({
      http: this.http,
      tokens: this.tokens,
      tokenUrl: endpoints.tokenUrl,
      clientId,
      onRefused: () => void this.signInAnew('renewalRefused'),
    });
    void TokenStorage.setItem(SharedKey.signInConfig, config);
  }

  /** Redeems the code of a valid answer. A code that brings no tokens is no sign-in. */
  async handleCallback(answer: LoginAnswer | undefined): Promise<boolean> {
    const { valid, code } = answer ?? {};
    if (!valid || !code) {
      return false;
    }
    try {
      await oneTabAtATime(() => this.redeemAuthorizationToken(code), { mayPass: true });
      return this.authenticated && this.token !== null && this.idTokenParsed !== undefined;
    } catch (error) {
      reportError(error);
      return false;
    }
  }

  /** The start page may have begun that already; a sign-out since then makes its tokens worthless. */
  async redeemAuthorizationToken(code: string): Promise<void> {
    const { tokens, signOutMark } = earlyStart() ?? {};
    const before = signOutMark ?? SignOutMark.read();
    await before;
    const answer = await (tokens ?? redeemCode(this.endpoints.tokenUrl, this.config, code));
    if (await SignOutMark.hasChangedSince(before)) {
      throw new Error('[Keycloak Service] The user signed out while this page was starting');
    }
    this.setToken(toTokens(answer));
  }

  setToken(tokens: Tokens): void {
    this.tokens.hold(tokens);
    void this.tokens.store();
    void keyValueStore.put(SharedKey.isAtLogin, false);
    this.renewal.begin();
  }

  /** Another tab has stored tokens. All use the same, or a sign-out would end only the session of one of them. */
  takeOverTokens(): void {
    if (this.tokens.isStoredForOther()) {
      currentActor.forget();
      location.reload();
    } else {
      this.tokens.load();
    }
  }

  /** Safari remembers pages as they were left, and tells them nothing of a sign-out or another user since then. */
  checkRememberedPage(): void {
    if (!TokenStorage.getItem(SharedKey.refreshToken) || this.tokens.isStoredForOther()) {
      coverPage();
      currentActor.forget();
      location.reload();
    }
  }

  updateToken$(): Observable<string> {
    return this.renewal.updateToken$();
  }

  /** Leaves the page once the user is signed out. Several wishes to sign out make one sign-out. */
  logout(): Promise<void> {
    return this.signOut.byUser();
  }

  signInAnew(trouble: Trouble): Promise<void> {
    this.renewal.end();
    return this.signOut.because(trouble);
  }
}
