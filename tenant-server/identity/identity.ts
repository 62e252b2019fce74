import { randomUUID } from 'node:crypto';
import { type UserDTO } from '../../src/core-api/users/users.dto';
import { Refusal } from '../http/answer';
import { type Tenant } from '../tenant';
import { TokenKey } from './token-key';

type Code = { session: string; redirectUri: string };

/** Who is signed in, and the tokens that say so. */
export class Identity {
  private readonly key = new TokenKey();
  /** The names of the people who signed in, by session. */
  private readonly sessions = new Map<string, string>();
  private readonly codes = new Map<string, Code>();
  /** The session that each refresh token belongs to. */
  private readonly refreshTokens = new Map<string, string>();

  constructor(private readonly tenant: Tenant) {}

  /** The new session, or nothing for a wrong name or password. */
  signIn(username: string, password: string): string | undefined {
    const name = username.trim().toLowerCase();
    const account = this.tenant.company.users.ofAccount(name);
    if (!account || account.deleted || !this.tenant.accounts.isPassword(account.user_id, password)) {
      return undefined;
    }
    const session = randomUUID();
    this.sessions.set(session, name);
    return session;
  }

  isOpen(session: string): boolean {
    return this.sessions.has(session);
  }

  createCode(session: string, redirectUri: string): string {
    const code = randomUUID();
    this.codes.set(code, { session, redirectUri });
    return code;
  }

  /** A code is good for one try. */
  redeemCode(code: string, redirectUri: string): object {
    const known = this.codes.get(code);
    this.codes.delete(code);
    return this.createTokens(known?.redirectUri === redirectUri ? known.session : undefined);
  }

  /** A refresh token is good for one time. */
  refresh(refreshToken: string): object {
    const session = this.refreshTokens.get(refreshToken);
    this.refreshTokens.delete(refreshToken);
    return this.createTokens(session);
  }

  signOut(refreshToken: string): void {
    if (!this.sessions.delete(this.refreshTokens.get(refreshToken) ?? '')) {
      throw new Refusal(400, { error: 'invalid_grant' });
    }
  }

  /** Refuses a token that isn't good, in the words that the client knows. */
  userOf(accessToken: string): UserDTO {
    const { user_id: id } = this.key.read(accessToken);
    const user = this.tenant.company.users.find(id);
    if (!user || user.deleted) {
      throw new Refusal(401, `User ${id} is deleted`);
    }
    return user;
  }

  private createTokens(session = ''): object {
    const username = this.sessions.get(session) ?? '';
    const user = this.tenant.company.users.ofAccount(username);
    if (!user || user.deleted) {
      throw new Refusal(400, { error: 'invalid_grant' });
    }
    const { user_id, first_name, last_name, email } = user;
    const name = `${first_name} ${last_name}`;
    const { tokenSeconds } = this.tenant.settings;
    const refreshToken = randomUUID();
    this.refreshTokens.set(refreshToken, session);
    return {
      access_token: this.key.sign({ user_id, name }, tokenSeconds),
      refresh_token: refreshToken,
      id_token: this.key.sign(
        {
          user_id,
          name,
          given_name: first_name,
          family_name: last_name,
          preferred_username: username,
          email,
          brokered: false,
        },
        tokenSeconds,
      ),
      expires_in: tokenSeconds,
      token_type: 'Bearer',
    };
  }
}
