import { inject, Injectable } from '@angular/core';
import { isAndroidNative } from '@kavo/platform/device/platform-flags';
import { SharedKey } from '@kavo/platform/worker-contract';
import { BehaviorSubject, type Observable } from 'rxjs';
import { keepDataOfOneUser } from '../databases/keep-data-of-one-user';
import { messageOf, reportError, reportMessage } from '../error-reporting/error-reporting';
import { RuntimeConfigService } from '../runtime-config/runtime-config.service';
import { showStartError } from '../start-up/show-start-error';
import { currentActor } from './current-actor';
import { type IdTokenClaims } from './held-tokens';
import { KeycloakAdapterService } from './keycloak-adapter.service';
import { signInConfig, type AccountManagementEndpoints, type KeycloakConfig } from './keycloak-config';
import { TokenStorage } from './token-storage';
import { type Trouble } from './troubles';

/** The face of the sign-in towards the rest of the app. */
@Injectable({ providedIn: 'root' })
export class KeycloakFacade {
  private readonly adapter = inject(KeycloakAdapterService);
  private readonly runtimeConfig = inject(RuntimeConfigService);
  private readonly authState$ = new BehaviorSubject(false);

  /** The start of the app waits for this. It never rejects: without a sign-in the app starts signed out. */
  async init(): Promise<void> {
    // Before the reload below: until it happens, this page must store nothing more for the former user.
    TokenStorage.listenToChange(SharedKey.refreshToken).subscribe(() => currentActor.forget());
    // Already now: another tab may sign the user out while this one is being let in.
    TokenStorage.listenToChange(SharedKey.refreshToken).subscribe(() => location.reload());
    TokenStorage.listenToNewValue(SharedKey.tokenArrival).subscribe(() => this.adapter.takeOverTokens());
    addEventListener('pageshow', ({ persisted }) => persisted && this.adapter.checkRememberedPage());
    try {
      const isSignedIn = await this.adapter.init(isAndroidNative ? this.androidConfig() : signInConfig());
      if (isSignedIn) {
        await keepDataOfOneUser(this.getId());
        this.authState$.next(true);
      }
    } catch (error) {
      reportError(`[Keycloak Service - init() ] ${messageOf(error)}`);
      await showStartError('failed');
    }
  }

  /** An app link brings the answer back; a tenant without one has the web's way. */
  private androidConfig(): KeycloakConfig {
    const scheme = this.runtimeConfig.androidScheme;
    const web = signInConfig();
    return scheme ? { ...web, redirectUri: scheme + location.host + location.pathname } : web;
  }

  updateToken$(): Observable<string> {
    return this.adapter.updateToken$();
  }

  isAuthenticated(): boolean {
    return this.authState$.value;
  }

  getAuthState$(): Observable<boolean> {
    return this.authState$.asObservable();
  }

  getToken(): string | null {
    return this.adapter.token;
  }

  /** The claims exist once the sign-in state is true; before that, asking for them is a mistake. */
  getParsedToken(): IdTokenClaims {
    if (!this.adapter.idTokenParsed) {
      throw new Error('[Keycloak Service] No identity token');
    }
    return this.adapter.idTokenParsed;
  }

  getFullName(): string {
    return this.getParsedToken().name;
  }

  getFirstName(): string {
    return this.getParsedToken().given_name;
  }

  /** True when the user signs in through another identity provider, which then keeps e-mail and password. */
  getIsBrokered(): boolean {
    return this.getParsedToken().brokered;
  }

  getLastName(): string {
    return this.getParsedToken().family_name;
  }

  getUsername(): string {
    return this.getParsedToken().preferred_username;
  }

  getEmail(): string {
    return this.getParsedToken().email;
  }

  getId(): string {
    return this.getParsedToken().user_id;
  }

  async logout(): Promise<void> {
    try {
      await this.adapter.logout();
      this.authState$.next(false);
    } catch (error) {
      reportMessage(messageOf(error));
      throw new Error(messageOf(error), { cause: error });
    }
  }

  /** For a sign-in that the server no longer accepts; a second time in a row the page says why instead. */
  signInAnew(trouble: Trouble): void {
    void this.adapter.signInAnew(trouble);
  }

  getUrl(name: keyof AccountManagementEndpoints): string {
    return this.adapter.accountManagementEndpoints[name];
  }
}
