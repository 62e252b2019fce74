import { Injectable } from '@angular/core';
import { installedRuntimeConfig } from './runtime-config';

/** The one place through which the app reads the tenant's configuration, with the defaults for missing keys. */
@Injectable({ providedIn: 'root' })
export class RuntimeConfigService {
  /** It is installed before the app starts, and stays the same for the life of the page. */
  readonly config = installedRuntimeConfig();

  readonly tenant = this.config?.tenant;
  readonly groupChatEnabled = this.config?.groupChatEnabled;
  readonly chatEnabled = this.config?.chatEnabled ?? true;
  readonly attachmentsInMessagesEnabled = this.config?.attachmentsInMessagesEnabled ?? true;
  readonly tasksEnabled = this.config?.tasksEnabled ?? false;
  readonly employeeDirectoryEnabled = this.config?.employeeDirectoryEnabled ?? false;
  readonly deletionOfCommentsAndMessagesEnabled = this.config?.deletionOfCommentsAndMessagesEnabled ?? false;
  readonly scheduledPostsEnabled = this.config?.scheduledPostsEnabled ?? false;
  readonly customUsernameLabel = this.config?.customUsernameLabel;
  readonly imprintEnabled = this.config?.imprintEnabled;
  readonly translationEnabled = this.config?.translationEnabled;
  readonly tracingEnabled = this.config?.tracingEnabled;
  readonly surveysEnabled = this.config?.surveysEnabled;
  readonly syntaxHighlightingEnabled = this.config?.syntaxHighlightingEnabled;
  readonly onLeaveMessageEnabled = this.config?.onLeaveMessageEnabled;
  readonly helpAndFeedbackEnabled = this.config?.helpAndFeedbackEnabled;
  readonly calendarEnabled = this.config?.calendarEnabled ?? false;
  readonly postsSeenEnabled = this.config?.postsSeenEnabled ?? false;
  readonly adventCalendarEnabled = this.config?.adventCalendarEnabled ?? false;
  readonly messageTranslationEnabled = this.config?.messageTranslationEnabled ?? false;
  readonly excelImportEnabled = this.config?.excelImportEnabled ?? false;
  /** Origins whose links open inside the app. */
  readonly clientDomains = this.config?.clientDomains ?? [location.origin];
  readonly openGroupsEnabled = this.config?.openGroupsEnabled ?? false;
  readonly postSummarizerEnabled = this.config?.postSummarizerEnabled ?? false;
  readonly postHighlightsEnabled = this.config?.postHighlightsEnabled ?? false;
  readonly clientTrackingEnabled = this.config?.clientTrackingEnabled;
  readonly dataPrivacyConsentInProfileEnabled = this.config?.dataPrivacyConsentInProfileEnabled ?? false;

  readonly firebaseConfig = () => this.config?.firebase;

  conferenceLink(): string | undefined {
    return this.config?.conferenceLink;
  }

  /** The beginning of addresses that open the Android app; nothing where the tenant has none. */
  get androidScheme(): string | undefined {
    const scheme = this.config?.androidScheme;
    return scheme && `${scheme}://`;
  }
}
