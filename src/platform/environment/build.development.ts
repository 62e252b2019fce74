import { type environment as productionEnvironment } from './build';

export const environment: typeof productionEnvironment = {
  name: 'dev',
  production: false,
  swEnabled: false,
  pageViewTracking: { loaderUrl: '', clientKey: '', containerId: '' },
};
