import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { retryWithPolicy } from '@kavo/platform/requests/retry-with-policy';
import { defer, first, firstValueFrom, from, switchMap, type Observable } from 'rxjs';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';

export interface PasswordChange {
  currentPassword: string;
  newPassword: string;
  confirmation: string;
}

/** The account as the identity server keeps it; it may have more fields than we know. */
export type AccountRecord = Record<string, unknown> & { email?: string };

/** What a new password must have. The identity server has the last word. */
export interface PasswordPolicy {
  minimum_length: number;
  uppercase_required: boolean;
  lowercase_required: boolean;
  digit_required: boolean;
  special_character_required: boolean;
}

type Headers = Record<string, string>;

const MOST_RETRIES = 3;

const NO_CACHE: Headers = { pragma: 'no-cache', 'cache-control': 'no-cache' };

/** Password and e-mail address, which the identity server keeps. */
@Injectable({ providedIn: 'root' })
export class AccountManagementService {
  private readonly http = inject(HttpClient);
  private readonly keycloak = inject(KeycloakFacade);
  private lastWrite: Promise<unknown> = Promise.resolve();
  private readonly basePath = this.keycloak.getUrl('accountManagementBase');

  updatePassword(change: PasswordChange): Observable<unknown> {
    return this.post(`${this.basePath}/credentials/password`, change);
  }

  /**
   * Sends it at once, also without a subscriber. A write replaces the whole record, so each waits for the one before, its
   * repeats included: the last one holds.
   */
  updateProfile(changes: Partial<AccountRecord>): Observable<unknown> {
    const write$ = this.getProfile().pipe(
      switchMap((profile) => this.post(this.basePath, { ...profile, ...changes })),
      retryWithPolicy({ retryLimit: MOST_RETRIES }),
    );
    const written = this.lastWrite.then(() => firstValueFrom(write$));
    this.lastWrite = written.catch(() => undefined);
    return from(written);
  }

  getPasswordPolicy(useCache = true): Observable<PasswordPolicy> {
    return this.get(
      `${endpoints.tenantAssets}/protected/password-policy.json`,
      useCache ? undefined : NO_CACHE,
    );
  }

  getProfile(): Observable<AccountRecord> {
    return this.get(this.basePath);
  }

  private get<Answer>(address: string, headers?: Headers): Observable<Answer> {
    return this.withToken((authorization) =>
      this.http.get<Answer>(address, { headers: { ...headers, ...authorization } }),
    );
  }

  private post(address: string, body: unknown): Observable<unknown> {
    return this.withToken((headers) => this.http.post(address, body, { headers }));
  }

  /** These addresses lie outside the API, to which alone requests carry the token by themselves. */
  private withToken<Answer>(request: (headers: Headers) => Observable<Answer>): Observable<Answer> {
    return defer(() => this.keycloak.updateToken$()).pipe(
      first(),
      switchMap((token) => request({ Authorization: `Bearer ${token}` })),
    );
  }
}
