import { type BuildSettings } from './build-settings';

export const environment: BuildSettings = {
  name: 'dev',
  production: false,
  swEnabled: false,
  pageViewTracking: { loaderUrl: '', clientKey: '', containerId: '' },
};
