import { SharedKey } from '@kavo/platform/worker-contract';
import { messageOf, reportError } from '../error-reporting/error-reporting';
import { decodeToken } from './decode-token';
import { TokenStorage } from './token-storage';

export interface IdTokenClaims {
  user_id: string;
  name: string;
  given_name: string;
  family_name: string;
  preferred_username: string;
  email: string;
  brokered: boolean;
}

interface AccessTokenClaims {
  /** Seconds since 1970. */
  exp: number;
}

/** An access token with less life left than this is renewed before it is used. */
const LEAST_SECONDS_LEFT = 300;

/** The tokens of the last sign-in or renewal, kept in this page and in its storage. */
export class HeldTokens {
  access: string | null = null;
  refresh: string | null = null;
  idClaims?: IdTokenClaims;
  private accessClaims: AccessTokenClaims | null = null;

  load(): void {
    this.refresh = TokenStorage.getItem(SharedKey.refreshToken);
    this.accessClaims = decodeStored<AccessTokenClaims>(SharedKey.accessToken) ?? null;
    this.access = TokenStorage.getItem(SharedKey.accessToken);
    this.idClaims = decodeStored<IdTokenClaims>('id_token');
  }

  keep({ token, refreshToken, idToken }: { token?: string; refreshToken?: string; idToken?: string }): void {
    this.access = token ?? null;
    this.accessClaims = token ? decodeToken<AccessTokenClaims>(token) : null;
    this.refresh = refreshToken ?? null;
    this.idClaims = idToken ? decodeToken<IdTokenClaims>(idToken) : undefined;
    store(SharedKey.accessToken, token);
    store(SharedKey.refreshToken, refreshToken);
    store('id_token', idToken);
  }

  /** By the device's clock; a started second counts as gone. */
  isAccessDue(): boolean {
    if (!this.idClaims) {
      return true;
    }
    if (!this.accessClaims) {
      throw new Error('Not authenticated');
    }
    return this.accessClaims.exp - Math.ceil(Date.now() / 1000) - LEAST_SECONDS_LEFT < 0;
  }
}

function store(key: string, token: string | undefined): void {
  if (token) {
    TokenStorage.setItem(key, token);
  } else {
    TokenStorage.removeItem(key);
  }
}

/** A stored token that cannot be read is worth nothing: it goes, and the login brings a new one. */
function decodeStored<Claims>(key: string): Claims | undefined {
  const token = TokenStorage.getItem<string>(key);
  try {
    return token ? decodeToken<Claims>(token) : undefined;
  } catch (error) {
    reportError(`[Keycloak Service] Dropped the unreadable "${key}": ${messageOf(error)}`);
    TokenStorage.removeItem(key);
    return undefined;
  }
}
