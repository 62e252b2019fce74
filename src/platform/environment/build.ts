/** What this build of the client is. The development build puts `build.development.ts` in this file's place. */
export const environment = {
  name: 'prod',
  production: true,
  /** Whether the background worker may be registered. */
  swEnabled: false,
  /** The analytics vendor's loader script and the account that page views go to; nothing loads without an address. */
  pageViewTracking: { loaderUrl: '', clientKey: '', containerId: '' },
};
