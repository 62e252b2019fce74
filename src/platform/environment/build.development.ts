import { type BuildSettings } from './build-settings';

export const environment: BuildSettings = {
  name: 'dev',
  helpCenter: {
    origin: 'https://help.example',
    forms: { problem: '1', feedback: '2' },
    fields: {
      tenantName: '11',
      tenantId: '12',
      systemUrl: '13',
      supportRequestId: '14',
      notificationPermission: '15',
    },
  },
  makerAddress: 'https://kavo.example',
  roadmapAddress: '/pages/roadmap.html',
  analyticsHelpAddress: 'https://help.example/analytics',
  appStoreAddress: 'https://apps.apple.com/app/kavo',
  chrome: {
    openLink: 'googlechrome://navigate?url=https://{host}',
    playStore: 'https://play.google.com/store/apps/details?id=com.android.chrome',
    download: 'https://www.google.com/chrome/',
  },
  developmentDomain: 'dev.kavo.app',
  production: false,
  swEnabled: false,
  privacyPages: { acme: 'https://acme.example/privacy' },
  pageViewTracking: { loaderUrl: '', clientKey: '', containerId: '' },
};
