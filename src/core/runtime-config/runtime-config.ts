/** The tenant's feature switches and settings, as its server hands them out. Any key may be missing. */
export interface RuntimeConfig {
  tenant?: string;
  groupChatEnabled?: boolean;
  chatEnabled?: boolean | null;
  attachmentsInMessagesEnabled?: boolean | null;
  tasksEnabled?: boolean | null;
  employeeDirectoryEnabled?: boolean | null;
  deletionOfCommentsAndMessagesEnabled?: boolean | null;
  scheduledPostsEnabled?: boolean | null;
  customUsernameLabel?: string;
  imprintEnabled?: boolean;
  translationEnabled?: boolean;
  tracingEnabled?: boolean;
  surveysEnabled?: boolean;
  syntaxHighlightingEnabled?: boolean;
  onLeaveMessageEnabled?: boolean;
  helpAndFeedbackEnabled?: boolean;
  firebase?: Record<string, string>;
  conferenceLink?: string;
  androidScheme?: string;
  calendarEnabled?: boolean | null;
  postsSeenEnabled?: boolean | null;
  adventCalendarEnabled?: boolean | null;
  messageTranslationEnabled?: boolean | null;
  excelImportEnabled?: boolean | null;
  clientDomains?: string[] | null;
  openGroupsEnabled?: boolean | null;
  postSummarizerEnabled?: boolean | null;
  postHighlightsEnabled?: boolean | null;
  clientTrackingEnabled?: boolean;
  dataPrivacyConsentInProfileEnabled?: boolean | null;
  androidPlayStoreLink?: string;
}

export const RUNTIME_CONFIG_KEY = 'runtimeConfig';

let installed: RuntimeConfig | undefined;

export function installedRuntimeConfig(): RuntimeConfig | undefined {
  return installed;
}

export function installRuntimeConfig(config: RuntimeConfig): void {
  installed = config;
}
