import { isTokenDue, SharedKey } from '@kavo/platform/worker-contract';
import { keyValueStore } from '../databases/key-value-store';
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

export interface Tokens {
  token?: string;
  refreshToken?: string;
  idToken?: string;
}

/** In seconds; from the clock of the server. */
interface AccessTokenClaims {
  exp: number;
  iat?: number;
}

export const ID_TOKEN = 'id_token';

/** The tokens of the last sign-in or renewal, kept in this page and in its storage. */
export class HeldTokens {
  access: string | null = null;
  refresh: string | null = null;
  idClaims?: IdTokenClaims;
  private accessClaims: AccessTokenClaims | null = null;
  private arrival: number | null = null;
  private idToken?: string;
  private isStored = false;

  load(): void {
    this.refresh = TokenStorage.getItem(SharedKey.refreshToken);
    this.accessClaims = decodeStored<AccessTokenClaims>(SharedKey.accessToken) ?? null;
    this.access = TokenStorage.getItem(SharedKey.accessToken);
    this.arrival = TokenStorage.getItem(SharedKey.tokenArrival);
    this.idClaims = decodeStored<IdTokenClaims>(ID_TOKEN);
    this.idToken = TokenStorage.getItem<string>(ID_TOKEN) ?? undefined;
    this.isStored = true;
  }

  /** Another tab or the background worker may have renewed them; page storage tells of that late or never. */
  async takeNewer(): Promise<void> {
    const refreshToken = await keyValueStore.get<string>(SharedKey.refreshToken);
    if (!this.isStored || !refreshToken || refreshToken === this.refresh) {
      return;
    }
    const [token, idToken, arrival] = await Promise.all([
      keyValueStore.get<string>(SharedKey.accessToken),
      keyValueStore.get<string>(ID_TOKEN),
      keyValueStore.get<number>(SharedKey.tokenArrival),
    ]);
    // Those of somebody else load the page anew instead.
    if (idToken && decodeToken<IdTokenClaims>(idToken).user_id === this.idClaims?.user_id) {
      this.hold({ token, refreshToken, idToken });
      this.arrival = arrival ?? null;
      await this.store();
    }
  }

  /** Somebody else has signed in, in another tab. */
  isStoredForOther(): boolean {
    const stored = decodeStored<IdTokenClaims>(ID_TOKEN);
    return !!stored && !!this.idClaims && stored.user_id !== this.idClaims.user_id;
  }

  /** For this page only, until they are stored. */
  hold({ token, refreshToken, idToken }: Tokens): void {
    // Before anything changes: an unreadable answer changes nothing.
    const accessClaims = token ? decodeToken<AccessTokenClaims>(token) : null;
    const idClaims = idToken ? decodeToken<IdTokenClaims>(idToken) : undefined;
    this.access = token ?? null;
    this.accessClaims = accessClaims;
    this.arrival = Date.now();
    this.refresh = refreshToken ?? null;
    this.idToken = idToken;
    this.idClaims = idClaims;
    this.isStored = false;
  }

  /** The arrival comes last: by it other tabs notice that there are new tokens. */
  async store(): Promise<void> {
    this.isStored = true;
    await Promise.all([
      store(SharedKey.accessToken, this.access),
      store(SharedKey.refreshToken, this.refresh),
      store(ID_TOKEN, this.idToken),
      store(SharedKey.tokenArrival, this.arrival),
    ]);
  }

  isAccessDue(): boolean {
    if (!this.idClaims) {
      return true;
    }
    if (!this.accessClaims) {
      throw new Error('Not authenticated');
    }
    return isTokenDue(this.accessClaims, this.arrival);
  }
}

function store(key: string, value: string | number | null | undefined): Promise<void> {
  return value ? TokenStorage.setItem(key, value) : TokenStorage.removeItem(key);
}

/** A stored token that cannot be read is worth nothing: it goes, and the login brings a new one. */
function decodeStored<Claims>(key: string): Claims | undefined {
  const token = TokenStorage.getItem<string>(key);
  try {
    return token ? decodeToken<Claims>(token) : undefined;
  } catch (error) {
    reportError(`[Keycloak Service] Dropped the unreadable "${key}": ${messageOf(error)}`);
    void TokenStorage.removeItem(key);
    return undefined;
  }
}
