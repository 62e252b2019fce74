import { TestBed } from '@angular/core/testing';
import { WORKER_REGISTRATION } from '@kavo/core/background-worker/worker-registration.token';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { WEB_MESSAGING, type WebMessaging } from './web-messaging';

describe('WEB_MESSAGING', () => {
  const messagingFor = (firebase?: Record<string, string>): WebMessaging | undefined => {
    TestBed.configureTestingModule({
      providers: [
        { provide: RuntimeConfigService, useValue: { firebaseConfig: () => firebase } },
        { provide: WORKER_REGISTRATION, useValue: Promise.resolve(undefined) },
      ],
    });
    return TestBed.inject(WEB_MESSAGING);
  };

  it('is absent for a tenant without push messages', () => {
    expect(messagingFor()).toBeUndefined();
  });

  it.each([undefined, { permission: 'default' }, { permission: 'denied' }])(
    'asks for no token at a sign-out when the browser says %o',
    async (notification) => {
      vi.stubGlobal('Notification', notification);
      expect(await messagingFor({})?.currentToken()).toBeNull();
    },
  );

  it("gives no token without the app's own background worker", async () => {
    await expect(messagingFor({})?.requestToken()).rejects.toThrow('background worker');
  });
});
