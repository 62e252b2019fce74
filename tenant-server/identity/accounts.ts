/*
 * Keeps in memory, by user id, the passwords and attributes that people have changed, and falls
 * back to the tenant's password and an English locale for those who changed nothing. Names and
 * email stay with the company's users, so reading a record joins both sources and changing one
 * writes to both. A change is checked in full before anything is stored, and a mistake is thrown
 * as a 400 refusal with a message key.
 */
import { type UserDTO } from '../../src/core-api/users/users.dto';
import { Refusal } from '../http/answer';
import { type Tenant } from '../tenant';
import { findViolation, type PasswordError } from './password-policy';

type AccountRecord = {
  username: string;
  firstName: string;
  lastName: string;
  email: string;
  emailVerified: boolean;
  attributes: Record<string, string[]>;
};

type PasswordChange = { currentPassword: string; newPassword: string; confirmation: string };

/** What people manage about their own sign-in. */
export class Accounts {
  /** All that somebody has had, the current one last. Who never changed it has everybody's. */
  private readonly passwords = new Map<string, string[]>();
  private readonly attributes = new Map<string, AccountRecord['attributes']>();

  constructor(private readonly tenant: Tenant) {}

  isPassword(userId: string, password: string): boolean {
    return this.passwordsOf(userId).at(-1) === password;
  }

  changePassword({ user_id: id }: UserDTO, change: PasswordChange): void {
    const error = this.findMistake(id, change);
    if (error) {
      throw new Refusal(400, error);
    }
    // The tenant's password becomes the first entry here, so after a first change to "Lyon2025"
    // the list is that password followed by "Lyon2025", and going back is refused as a repetition.
    this.passwords.set(id, [...this.passwordsOf(id), change.newPassword]);
  }

  record(user: UserDTO): AccountRecord {
    return {
      username: this.tenant.company.users.accountOf(user) ?? '',
      firstName: user.first_name ?? '',
      lastName: user.last_name ?? '',
      email: user.email ?? '',
      emailVerified: true,
      attributes: this.attributes.get(user.user_id) ?? { locale: ['en'] },
    };
  }

  /** Takes the whole record: a client that sends a part of it would lose the rest. */
  changeRecord(user: UserDTO, { firstName, lastName, email, attributes }: AccountRecord): void {
    // Finds the first field that is absent or blank, so a body with nothing but an email is
    // refused with "firstName". The username and the verified flag of the record are ignored.
    const missing = Object.entries({ firstName, lastName, email }).find(([, value]) => !value?.trim())?.[0];
    if (missing || !attributes) {
      throw new Refusal(400, { errorMessage: 'missingFieldMessage', params: [missing ?? 'attributes'] });
    }
    if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) {
      throw new Refusal(400, { errorMessage: 'invalidEmailMessage' });
    }
    this.attributes.set(user.user_id, attributes);
    this.tenant.company.users.changeAccount(user, { first_name: firstName, last_name: lastName, email });
  }

  private findMistake(id: string, { currentPassword, newPassword, confirmation }: PasswordChange) {
    // The order decides what is reported: the first true entry wins, and the policy is asked only
    // when none is. A password that is both used before and too short therefore counts as used
    // before.
    const mistakes: [boolean, PasswordError['errorMessage']][] = [
      [!this.isPassword(id, currentPassword), 'invalidPasswordExistingMessage'],
      [newPassword !== confirmation, 'notMatchPasswordMessage'],
      [this.passwordsOf(id).includes(newPassword), 'invalidPasswordHistoryMessage'],
    ];
    const mistake = mistakes.find(([isMade]) => isMade);
    return mistake
      ? { errorMessage: mistake[1] }
      : findViolation(newPassword ?? '', this.tenant.settings.passwordPolicy);
  }

  private passwordsOf(userId: string): string[] {
    return this.passwords.get(userId) ?? [this.tenant.settings.password];
  }
}
