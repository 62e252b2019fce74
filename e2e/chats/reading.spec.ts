import { type Page, type Route } from '@playwright/test';
import { type ChatOverviewDTO } from '../../src/core-api/chats/chats.dto';
import { earlyShiftChat, handoverChat } from '../../tenant-server/company/chats/chats.demo';
import { ben } from '../../tenant-server/company/users/users.demo';
import { ask, openSecondBrowser, request, write } from '../support/company';
import { expect, signIn, test } from '../support/tenant';

const unreadOf = async (page: Page, chatId: string) => {
  const chats = await ask<ChatOverviewDTO[]>(page, '/api/v1/chats');
  return chats.find(({ chat }) => chat.chat_id === chatId)?.unread_count;
};

test('messages that never came stay new, wherever one goes from there', async ({ browser, page, tenant }) => {
  const other = await openSecondBrowser(browser, tenant);
  await signIn(other, 'ben');
  for (let number = 1; number <= 12; number++) {
    await write(other, handoverChat, `Lorry ${number}`);
  }
  await signIn(page, 'ada', `/messages/${earlyShiftChat}`);
  const chat = page.getByRole('link', { name: 'Hall 2: handover' });
  const messages = page.locator('kavo-chat-message');
  const held: Route[] = [];
  let isSlow = true;
  await page.route(`**/chats/${handoverChat}/messages?*`, (route) =>
    isSlow ? void held.push(route) : route.fallback(),
  );

  await chat.click();
  await expect(messages.getByText('Lorry 12')).toBeInViewport();
  await expect(messages.getByText('Lorry 11')).toHaveCount(0);
  await page.getByRole('link', { name: 'Early shift' }).click();
  await expect(chat.locator('kavo-count-badge')).toContainText('12');
  expect(await unreadOf(page, handoverChat)).toBe(12);

  await chat.click();
  await expect(messages.getByText('Lorry 12')).toBeInViewport();
  isSlow = false;
  await Promise.all(held.map((route) => route.continue().catch(() => undefined)));
  await expect(page.locator('.unread:text-is("12 new Messages") + kavo-chat-message')).toContainText(
    'Lorry 1',
  );
  await expect(chat.locator('kavo-count-badge')).toHaveCount(0);
  await expect.poll(() => unreadOf(page, handoverChat)).toBe(0);
});

test('whoever reads further up is told of what comes below, and finds where it begins', async ({
  browser,
  page,
  tenant,
}) => {
  await signIn(page, 'ada', `/messages/${handoverChat}`);
  const chat = page.getByRole('link', { name: 'Hall 2: handover' });
  const badge = chat.locator('kavo-count-badge');
  const messages = page.locator('kavo-chat-message');
  await expect(messages.last()).toBeInViewport();
  const other = await openSecondBrowser(browser, tenant);
  await signIn(other, 'ben');

  await messages.last().hover();
  await page.mouse.wheel(0, -1500);
  // Whoever is still near the end would follow what comes in.
  const distance = () =>
    page
      .locator('kavo-chat kavo-content')
      .evaluate((view) => view.scrollHeight - view.clientHeight - view.scrollTop);
  await expect.poll(distance).toBeGreaterThan(1000);
  for (const text of ['Gate 4 is on fire', 'Come to gate 5', 'All of you']) {
    await write(other, handoverChat, text);
  }
  await expect(badge).toContainText('3');
  expect(await unreadOf(page, handoverChat)).toBe(3);

  await page.getByRole('button', { name: 'To the latest' }).click();
  await expect(page.locator('.unread:text-is("3 new Messages") + kavo-chat-message')).toContainText('fire');
  await expect(badge).toHaveCount(0);
  // Also one that is higher than the view comes before one's eyes.
  await write(other, handoverChat, 'The list:\n'.repeat(60));
  await write(other, handoverChat, 'All of it.');
  await expect(messages.getByText('All of it.')).toBeInViewport();
  await expect(page.getByText('New Message', { exact: true })).toHaveCount(0);
  await expect.poll(() => unreadOf(page, handoverChat)).toBe(0);
});

test('from an old message the chat’s row leads to what is new, which is read there', async ({
  browser,
  page,
  tenant,
}) => {
  const other = await openSecondBrowser(browser, tenant);
  await signIn(other, 'ben');
  await signIn(page, 'ada', `/messages/${earlyShiftChat}`);
  const chat = page.getByRole('link', { name: 'Hall 2: handover' });
  const messages = page.locator('kavo-chat-message');
  const { sequence_number: first } = await write(other, handoverChat, 'Lorry 1');
  await write(other, handoverChat, 'Lorry 2');

  await page.goto(`/messages/${handoverChat}?index=${first - 20}`);
  await expect(messages.first()).toBeVisible();
  await expect(chat.locator('kavo-count-badge')).toContainText('2');
  await chat.click();
  await expect(messages.getByText('Lorry 2')).toBeInViewport();
  await expect(chat.locator('kavo-count-badge')).toHaveCount(0);
  await expect.poll(() => unreadOf(page, handoverChat)).toBe(0);
});

for (const channel of ['no live channel', 'a channel that dies meanwhile']) {
  test(`what came while one was away has its line, with ${channel}`, async ({ browser, page, tenant }) => {
    let isOpen = channel !== 'no live channel';
    await page.routeWebSocket('/api/update', (socket) => {
      if (isOpen) {
        const server = socket.connectToServer();
        socket.onMessage((message) => isOpen && server.send(message));
        server.onMessage((message) => isOpen && socket.send(message));
      } else {
        void socket.close();
      }
    });
    const other = await openSecondBrowser(browser, tenant);
    await signIn(other, 'ben');
    await page.clock.install();
    await signIn(page, 'ada', `/messages/${handoverChat}`);
    const messages = page.locator('kavo-chat-message');
    const lines = page.locator('kavo-chat .unread');
    await expect(messages.last()).toBeInViewport();
    await page.evaluate(() => {
      dispatchEvent(new Event('blur'));
      Object.defineProperty(document, 'visibilityState', { value: 'hidden', configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    });
    isOpen = false;
    for (let number = 1; number <= 12; number++) {
      await write(other, handoverChat, `Lorry ${number}`);
    }
    // Mostly a browser tells of the two in this order.
    await page.evaluate(() => {
      dispatchEvent(new Event('focus'));
      Reflect.deleteProperty(document, 'visibilityState');
      document.dispatchEvent(new Event('visibilitychange'));
    });
    // By then a silent channel is given up. What is asked for meanwhile is answered between the seconds.
    for (let seconds = 0; seconds < 25; seconds++) {
      await page.clock.runFor(1000);
    }
    // The first one may stand before a time such as "20:55".
    await expect(messages.getByText('Lorry 12', { exact: true })).toBeInViewport();
    await expect(lines).toHaveText('12 new Messages');
    await expect.poll(() => unreadOf(page, handoverChat)).toBe(0);

    await write(other, handoverChat, 'Anybody there?');
    // The next list comes after at most 90 s.
    await page.clock.fastForward('01:30');
    await expect(messages.getByText('Anybody there?')).toBeInViewport();
    await expect.poll(() => unreadOf(page, handoverChat)).toBe(0);
    await expect(lines).toHaveText('12 new Messages');

    await page.getByRole('link', { name: 'News' }).click();
    await write(other, handoverChat, 'That was the last one');
    await page.clock.runFor('00:02');
    await page.goBack();
    await expect(lines.last()).toHaveText('New Message');
    await expect.poll(() => unreadOf(page, handoverChat)).toBe(0);
  });
}

test('in a new chat, too, what comes in before one’s eyes has no line', async ({ browser, page, tenant }) => {
  const other = await openSecondBrowser(browser, tenant);
  await signIn(other, 'ben');
  await signIn(page, 'ada', '/messages');
  const { chat } = await request<ChatOverviewDTO>(page, '/api/v1/chats', {
    method: 'POST',
    body: JSON.stringify({
      private_chat: false,
      title: 'Brand new',
      members: [{ user_id: ben.user_id, is_admin: false }],
    }),
  });
  const isOpened = page.waitForResponse(`**/chats/${chat.chat_id}/messages?*`);
  await page.getByRole('link', { name: 'Brand new' }).click();
  await isOpened;
  await write(other, chat.chat_id, 'First words');
  await write(other, chat.chat_id, 'Second words');
  await expect(page.locator('kavo-chat-message').getByText('Second words')).toBeInViewport();
  await expect.poll(() => unreadOf(page, chat.chat_id)).toBe(0);
  await expect(page.locator('kavo-chat .unread')).toHaveCount(0);
});
