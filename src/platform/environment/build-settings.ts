/** What a build of the client is. */
export interface BuildSettings {
  name: string;
  production: boolean;
  /** Whether the background worker may be registered. */
  swEnabled: boolean;
  /** The analytics vendor's loader script and the account that page views go to; nothing loads without an address. */
  pageViewTracking: { loaderUrl: string; clientKey: string; containerId: string };
}
