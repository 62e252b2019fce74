import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { notificationServiceProvider } from './notification-service.provider';
import { NotificationService } from './notification.service';
import { WEB_MESSAGING } from './web-messaging';

describe('push registration in the browser', () => {
  const messaging = { requestToken: vi.fn(), currentToken: vi.fn(), deleteToken: vi.fn() };
  const requestPermission = vi.fn();
  let server: HttpTestingController;
  let notifications: NotificationService;

  beforeEach(() => {
    vi.stubGlobal('Notification', { requestPermission });
    Object.defineProperty(navigator, 'serviceWorker', {
      configurable: true,
      value: { ready: Promise.resolve() },
    });
    vi.spyOn(console, 'log').mockReturnValue();
    messaging.deleteToken.mockReset();
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        notificationServiceProvider,
        { provide: WEB_MESSAGING, useValue: messaging },
      ],
    });
    server = TestBed.inject(HttpTestingController);
    notifications = TestBed.inject(NotificationService);
  });

  afterEach(() => {
    vi.useRealTimers();
    Reflect.deleteProperty(navigator, 'serviceWorker');
    server.verify();
  });

  it('tells the server the token and keeps the one that it answers', async () => {
    requestPermission.mockResolvedValue('granted');
    messaging.requestToken.mockResolvedValue('new');
    await notifications.init();
    const register = () => vi.waitFor(() => server.expectOne('/api/v2/users/@me/devices'));
    (await register()).flush(null, { status: 502, statusText: 'Bad Gateway' });
    const registration = await register();
    expect(registration.request.body).toMatchObject({ notification_token: 'new', mobile: false });
    registration.flush({ notification_token: 'kept' });
    await vi.waitFor(async () => expect(await keyValueStore.get('fcmToken')).toBe('kept'));
  });

  it.each([
    ['the user refuses', 'denied', 'token'],
    ['there is no token', 'granted', null],
  ])('registers nothing when %s', async (_, permission, token) => {
    requestPermission.mockResolvedValue(permission);
    messaging.requestToken.mockResolvedValue(token);
    await notifications.init();
    await new Promise((resolve) => setTimeout(resolve));
  });

  describe('where the browser asks nobody before the first click', () => {
    beforeEach(() => {
      vi.stubGlobal('Notification', { requestPermission, permission: 'default' });
      requestPermission.mockReset().mockResolvedValueOnce('denied').mockResolvedValue('granted');
      messaging.requestToken.mockReset().mockResolvedValue('new');
      messaging.currentToken.mockResolvedValue(null);
    });

    it('waits for it', async () => {
      void notifications.init();
      await vi.waitFor(() => expect(requestPermission).toHaveBeenCalledOnce());
      await new Promise((resolve) => setTimeout(resolve));
      expect(requestPermission).toHaveBeenCalledOnce();
      document.body.click();
      await vi.waitFor(() => server.expectOne('/api/v2/users/@me/devices'));
      document.body.click();
      expect(requestPermission).toHaveBeenCalledTimes(2);
    });

    it('asks nobody who signs out', async () => {
      const done = notifications.init();
      await vi.waitFor(() => expect(requestPermission).toHaveBeenCalledOnce());
      await notifications.unsubscribeClient();
      document.body.click();
      await done;
      await notifications.init();
      expect(requestPermission).toHaveBeenCalledOnce();
      expect(messaging.requestToken).not.toHaveBeenCalled();
    });
  });

  it('asks nobody again who has closed the question', async () => {
    vi.useFakeTimers();
    vi.stubGlobal('Notification', { requestPermission, permission: 'default' });
    requestPermission
      .mockReset()
      .mockReturnValue(new Promise((resolve) => setTimeout(() => resolve('default'), 1500)));
    const done = notifications.init();
    await vi.advanceTimersByTimeAsync(2000);
    await done;
    document.body.click();
    expect(requestPermission).toHaveBeenCalledOnce();
  });

  it('takes the registration back, and drops the token even if the server fails', async () => {
    messaging.currentToken.mockResolvedValue('current');
    const done = notifications.unsubscribeClient();
    const removal = await vi.waitFor(() =>
      server.expectOne('/api/v2/users/@me/devices?notificationToken=current'),
    );
    removal.flush(null, { status: 500, statusText: 'Server Error' });
    await done;
    expect(messaging.deleteToken).toHaveBeenCalledOnce();
  });

  it('lets the user sign out when nobody answers', async () => {
    vi.useFakeTimers();
    messaging.currentToken.mockReturnValue(new Promise(() => undefined));
    const done = notifications.unsubscribeClient();
    await vi.advanceTimersByTimeAsync(10_000);
    await done;
  });

  it('asks the server nothing when there is no token to take back', async () => {
    messaging.currentToken.mockResolvedValue(null);
    await notifications.unsubscribeClient();
    expect(messaging.deleteToken).not.toHaveBeenCalled();
  });
});
