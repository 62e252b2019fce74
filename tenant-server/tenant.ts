/*
 * Holds the state of one running server and can put it back to its start. The constructor and
 * later resets share one path, so both end in the same state. Identity and the live channel are
 * made once and outlive a reset, while settings, company, accounts, faults and storm are replaced.
 * The company gets two functions by which it tells people of changes and asks who is connected.
 */
import { Company } from './company/company';
import { type Fault } from './control/faults';
import { type Storm } from './control/storm';
import { Accounts } from './identity/accounts';
import { Identity } from './identity/identity';
import { type PasswordPolicy } from './identity/password-policy';
import { LiveChannel } from './live/live-channel';

export type Settings = {
  /** The build of the client that is served. */
  clientFolder: string;
  /** Everybody's, until they change it. */
  password: string;
  passwordPolicy: PasswordPolicy;
  appVersion: string;
  apiVersion: string;
  /** How long an access token lives. */
  tokenSeconds: number;
  /** Sent beside the ones that say who is served; null takes one away. */
  cookies: Record<string, string | null>;
  runtimeConfig: Record<string, unknown>;
};

const runtimeConfig = {
  tenant: 'acme',
  adventCalendarEnabled: true,
  attachmentsInMessagesEnabled: true,
  calendarEnabled: true,
  chatEnabled: true,
  clientTrackingEnabled: false,
  dataPrivacyConsentInProfileEnabled: true,
  deletionOfCommentsAndMessagesEnabled: true,
  employeeDirectoryEnabled: true,
  excelImportEnabled: true,
  groupChatEnabled: true,
  helpAndFeedbackEnabled: true,
  imprintEnabled: true,
  messageTranslationEnabled: true,
  onLeaveMessageEnabled: true,
  openGroupsEnabled: true,
  postHighlightsEnabled: true,
  postSummarizerEnabled: true,
  postsSeenEnabled: true,
  scheduledPostsEnabled: true,
  surveysEnabled: true,
  syntaxHighlightingEnabled: true,
  tasksEnabled: true,
  tracingEnabled: true,
  translationEnabled: true,
};

const passwordPolicy: PasswordPolicy = {
  minimum_length: 8,
  uppercase_required: true,
  lowercase_required: true,
  digit_required: true,
  special_character_required: false,
};

/** Everything one running server knows, in memory. */
export class Tenant {
  /**
   * The exclamation marks hold because the constructor calls reset, which fills these fields.
   */
  settings!: Settings;
  company!: Company;
  accounts!: Accounts;
  faults!: Fault[];
  storm?: Storm;

  /**
   * Field initialisers run before the constructor's body, so Identity receives a tenant without
   * settings or accounts yet. The live channel needs the identity and has to come after it.
   */
  readonly identity = new Identity(this);
  readonly live = new LiveChannel(this.identity);

  constructor(private readonly start: Pick<Settings, 'clientFolder' | 'password'>) {
    this.reset();
  }

  reset(): void {
    // The runtime config is copied, so that a changed entry does not survive the next reset. The
    // password policy is the shared object itself.
    this.settings = {
      ...this.start,
      appVersion: '1.0.0',
      apiVersion: '1',
      passwordPolicy,
      tokenSeconds: 900,
      cookies: {},
      runtimeConfig: { ...runtimeConfig },
    };
    // Has to come before the new company is assigned, or the old one could no longer be closed.
    this.close();
    this.company = new Company(
      (userId, update) => this.live.publish(userId, update),
      (userId) => this.live.reaches(userId),
    );
    this.accounts = new Accounts(this);
    this.faults = [];
    this.storm = undefined;
    // New connections are accepted again; those already open are not cut by a reset.
    this.live.isRefusing = false;
  }

  close(): void {
    // On the first reset there is no company yet, hence the question mark.
    this.company?.close();
  }
}
