import { type BuildSettings } from './build-settings';

/** The development build puts `build.development.ts` in this file's place. */
export const environment: BuildSettings = {
  name: 'prod',
  helpCenter: {
    origin: '',
    forms: { problem: '', feedback: '' },
    fields: {
      tenantName: '',
      tenantId: '',
      systemUrl: '',
      supportRequestId: '',
      notificationPermission: '',
    },
  },
  makerAddress: '',
  roadmapAddress: '',
  analyticsHelpAddress: '',
  appStoreAddress: 'https://apps.apple.com/app/kavo',
  chrome: {
    openLink: 'googlechrome://navigate?url=https://{host}',
    playStore: 'https://play.google.com/store/apps/details?id=com.android.chrome',
    download: 'https://www.google.com/chrome/',
  },
  developmentDomain: 'dev.kavo.app',
  production: true,
  swEnabled: true,
  privacyPages: { acme: 'https://acme.example/privacy' },
  pageViewTracking: { loaderUrl: '', clientKey: '', containerId: '' },
};
