import { dispatch, FakeBrowser, ORIGIN } from '../fake-browser';
import { type NotificationData } from '../push/notification-data';
import { handleNotificationClick } from './handle-notification-click';

describe('handleNotificationClick', () => {
  let browser: FakeBrowser;
  beforeEach(() => (browser = new FakeBrowser(() => Promise.reject(new Error('offline')))));

  async function click(data: NotificationData, tag = data.contentId): Promise<void> {
    await browser.registration.showNotification('', { body: '', tag, data });
    await dispatch(handleNotificationClick, {
      notification: browser.shown.at(-1) as unknown as Notification,
    });
  }

  it.each<[Partial<NotificationData>, string]>([
    [{ contentType: 'message', channelId: 'c' }, '/messages/c'],
    [{ contentType: 'message' }, '/messages'],
    [{ contentType: 'post', channelId: 'g', contentId: 'p' }, '/groups/g/post/p'],
    [{ contentType: 'post', contentId: 'p' }, '/groups'],
    [{ contentType: 'comment', channelId: 'g', parentId: 'p' }, '/groups/g/post/p/comments'],
    [{ contentType: 'comment', channelId: 'g' }, '/groups/g'],
    [{ contentType: 'task', contentId: 't' }, '/tasks/actor/t'],
    [{ contentType: 'task-comment', parentId: 't' }, '/tasks/shared/t'],
    [{ contentType: 'task-comment', channelId: 't' }, '/tasks'],
    [{ contentType: 'calendar-event', contentId: 'e' }, '/calendar/event/e'],
    [{ contentType: 'summary', contentId: 's' }, '/newsfeed'],
  ])('opens for %o the page %s', async (data, path) => {
    await click({ contentType: '', contentId: 'x', ...data });
    expect(browser.clients.openWindow).toHaveBeenCalledExactlyOnceWith(ORIGIN + path);
  });

  it('brings the first window that is no administrator and no frame to the page', async () => {
    const admin = browser.openPage('/admin-dashboard');
    const frame = browser.openPage('/newsfeed', 'visible', 'nested');
    const app = browser.openPage('/newsfeed', 'visible');
    await click({ contentType: 'message', contentId: 'm', channelId: 'c' });

    expect(app.received).toHaveBeenCalledExactlyOnceWith({ type: 'OPEN_CHANNEL', path: '/messages/c' });
    expect(app.focus).toHaveBeenCalled();
    expect(admin.received).not.toHaveBeenCalled();
    expect(frame.received).not.toHaveBeenCalled();
    expect(browser.clients.openWindow).not.toHaveBeenCalled();
  });

  it('opens a window beside administrators, pages of the server and one that shows the page already', async () => {
    browser.openPage('/admin-dashboard');
    browser.openServerPage('/about/privacy');
    browser.openServerPage('/tenant-control/users');
    browser.openPage('/messages/c', 'visible');
    await click({ contentType: 'message', contentId: 'm', channelId: 'c' });
    expect(browser.clients.openWindow).toHaveBeenCalledExactlyOnceWith(`${ORIGIN}/messages/c`);
  });

  it('closes what was clicked and what else is of its channel', async () => {
    const show = (tag: string) =>
      browser.registration.showNotification('', { body: '', tag, data: { contentType: '', contentId: tag } });
    await show('c1');
    await show('c2');

    await click({ contentType: 'task', contentId: 't1' });
    expect(browser.shown.map(({ tag }) => tag)).toEqual(['c1', 'c2']);
    await click({ contentType: 'message', contentId: 'm1', channelId: 'c1' }, 'm1');
    expect(browser.shown.map(({ tag }) => tag)).toEqual(['c2']);
  });
});
