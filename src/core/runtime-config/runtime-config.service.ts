import { Injectable } from '@angular/core';
import { installedRuntimeConfig, type RuntimeConfig } from './runtime-config';

/** The one place through which the app reads the tenant's configuration, with the defaults for missing keys. */
@Injectable({ providedIn: 'root' })
export class RuntimeConfigService {
  private kept?: RuntimeConfig;

  /** Stays the same for the life of the page, whatever is installed for the next one. */
  get config(): RuntimeConfig | undefined {
    this.kept ??= installedRuntimeConfig();
    return this.kept;
  }

  get tenant() {
    return this.config?.tenant;
  }
  get groupChatEnabled() {
    return this.config?.groupChatEnabled;
  }
  get chatEnabled() {
    return this.config?.chatEnabled ?? true;
  }
  get attachmentsInMessagesEnabled() {
    return this.config?.attachmentsInMessagesEnabled ?? true;
  }
  get tasksEnabled() {
    return this.config?.tasksEnabled ?? false;
  }
  get employeeDirectoryEnabled() {
    return this.config?.employeeDirectoryEnabled ?? false;
  }
  get deletionOfCommentsAndMessagesEnabled() {
    return this.config?.deletionOfCommentsAndMessagesEnabled ?? false;
  }
  get scheduledPostsEnabled() {
    return this.config?.scheduledPostsEnabled ?? false;
  }
  get customUsernameLabel() {
    return this.config?.customUsernameLabel;
  }
  get imprintEnabled() {
    return this.config?.imprintEnabled;
  }
  get translationEnabled() {
    return this.config?.translationEnabled;
  }
  get tracingEnabled() {
    return this.config?.tracingEnabled;
  }
  get surveysEnabled() {
    return this.config?.surveysEnabled;
  }
  get syntaxHighlightingEnabled() {
    return this.config?.syntaxHighlightingEnabled;
  }
  get onLeaveMessageEnabled() {
    return this.config?.onLeaveMessageEnabled;
  }
  get helpAndFeedbackEnabled() {
    return this.config?.helpAndFeedbackEnabled;
  }
  get calendarEnabled() {
    return this.config?.calendarEnabled ?? false;
  }
  get postsSeenEnabled() {
    return this.config?.postsSeenEnabled ?? false;
  }
  get adventCalendarEnabled() {
    return this.config?.adventCalendarEnabled ?? false;
  }
  get messageTranslationEnabled() {
    return this.config?.messageTranslationEnabled ?? false;
  }
  get excelImportEnabled() {
    return this.config?.excelImportEnabled ?? false;
  }
  /** Origins whose links open inside the app. */
  get clientDomains() {
    return this.config?.clientDomains ?? [location.origin];
  }
  get openGroupsEnabled() {
    return this.config?.openGroupsEnabled ?? false;
  }
  get postSummarizerEnabled() {
    return this.config?.postSummarizerEnabled ?? false;
  }
  get postHighlightsEnabled() {
    return this.config?.postHighlightsEnabled ?? false;
  }
  get clientTrackingEnabled() {
    return this.config?.clientTrackingEnabled;
  }
  get dataPrivacyConsentInProfileEnabled() {
    return this.config?.dataPrivacyConsentInProfileEnabled ?? false;
  }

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
