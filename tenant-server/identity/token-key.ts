/*
 * Issues JSON Web Tokens signed with RSA and SHA-256 and accepts only those that its own key pair
 * has signed. Reading goes from the key id to the signature and then to the expiry, and each
 * failure is a 401 refusal.
 */
import { generateKeyPairSync, randomUUID, sign, verify } from 'node:crypto';
import { Refusal } from '../http/answer';

type Claims = { user_id: string; name: string; exp: number };

/** Signs tokens and reads back its own. */
export class TokenKey {
  private readonly id = randomUUID();
  /**
   * Made anew for each instance and kept in memory only, so tokens from before a restart are
   * refused.
   */
  private readonly keys = generateKeyPairSync('rsa', { modulusLength: 2048 });

  sign(claims: object, seconds: number): string {
    const iat = Math.floor(Date.now() / 1000);
    const content = `${encode({ alg: 'RS256', typ: 'JWT', kid: this.id })}.${encode({ ...claims, iat, exp: iat + seconds })}`;
    return `${content}.${sign('sha256', Buffer.from(content), this.keys.privateKey).toString('base64url')}`;
  }

  read(token: string): Claims {
    const [header = '', claims = '', signature = ''] = token.split('.');
    const { kid } = decode<{ kid?: string }>(header);
    // A token without a key id passes on to the signature check, which decides.
    if (kid && kid !== this.id) {
      throw new Refusal(401, `RSA key with id ${kid} is unknown`);
    }
    // The signature covers the encoded text, so this uses the parts as they came instead of
    // encoding them again.
    const content = Buffer.from(`${header}.${claims}`);
    if (!verify('sha256', content, this.keys.publicKey, Buffer.from(signature, 'base64url'))) {
      throw new Refusal(401, { error: 'There is no valid token' });
    }
    const read = decode<Claims>(claims);
    // The claim is in seconds and the clock in milliseconds. An expiry of 1000 is refused from
    // 1000000 on, that moment included.
    if (read.exp * 1000 <= Date.now()) {
      throw new Refusal(401, { error: 'The token has expired' });
    }
    return read;
  }
}

const encode = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url');

function decode<Part extends object>(part: string): Part {
  try {
    return JSON.parse(Buffer.from(part, 'base64url').toString());
  } catch {
    throw new Refusal(401, { error: 'There is no valid token' });
  }
}
