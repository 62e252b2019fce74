/**
 * The maker's help centre and the forms of it that people reach from the app. The fields of a form are filled with facts
 * about the installation.
 */
export interface HelpCenter {
  /** Without an origin the app offers no help. */
  origin: string;
  /** The ids of the forms; a form without one is not offered. */
  forms: { problem: string; feedback: string };
  fields: Record<
    'tenantName' | 'tenantId' | 'systemUrl' | 'supportRequestId' | 'notificationPermission',
    string
  >;
}

/** What a build of the client is. */
export interface BuildSettings {
  name: string;
  helpCenter: HelpCenter;
  /** The web site of the app's maker; empty where the app names none. */
  makerAddress: string;
  /** Where the maker shows what is planned, and explains the figures of the analytics page; each may be empty. */
  roadmapAddress: string;
  analyticsHelpAddress: string;
  /** The page of the phone app in the App Store. */
  appStoreAddress: string;
  /** Where Chrome is to be had, and the link by which a phone opens a host in it. */
  chrome: { openLink: string; playStore: string; download: string };
  /** Installations below this domain show what is still being built; empty where there is none. */
  developmentDomain: string;
  production: boolean;
  /** Whether the background worker may be registered. */
  swEnabled: boolean;
  /** Of the tenants whose people agree, in their profile, to the use of what they tell there: by the tenant's name. */
  privacyPages: Partial<Record<string, string>>;
  /** The analytics vendor's loader script and the account that page views go to; nothing loads without an address. */
  pageViewTracking: { loaderUrl: string; clientKey: string; containerId: string };
}
