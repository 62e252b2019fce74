import { type BuildSettings } from './build-settings';

/** The development build puts `build.development.ts` in this file's place. */
export const environment: BuildSettings = {
  name: 'prod',
  production: true,
  swEnabled: true,
  pageViewTracking: { loaderUrl: '', clientKey: '', containerId: '' },
};
