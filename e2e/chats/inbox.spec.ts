import { type Route } from '@playwright/test';
import { type ChatOverviewDTO } from '../../src/core-api/chats/chats.dto';
import { earlyShiftChat } from '../../tenant-server/company/chats/chats.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { openSecondBrowser } from '../support/company';
import { holdNext } from '../support/hold-next';
import { expect, signIn, test } from '../support/tenant';

test('the search finds chats, people and messages, and keeps the last one', async ({ page, tenant }) => {
  await signIn(page, 'ada', '/messages');
  const field = page.getByRole('searchbox', { name: 'Search' });
  const chip = (name: string) => page.getByRole('button', { name, exact: true });
  await field.click();
  await expect(page.getByText('Search for content or keywords.')).toBeVisible();
  await field.pressSequentially('g');
  await expect(page.getByText('Please enter at least 2 characters')).toBeVisible();
  await field.pressSequentially('ate');
  await expect(page.getByRole('heading', { name: 'Messages' })).toBeVisible();
  await expect(chip('Persons')).toBeHidden();
  await expectAccessibleInBothThemes(page);

  await chip('Show more').click();
  await expect(chip('Messages')).toHaveAttribute('aria-pressed', 'true');
  await field.fill('lorry 4980');
  const hit = page.getByRole('link', { name: 'Lorry 4980 goes to gate 4' });
  const feed = page.locator('kavo-chat-feed');
  const message = feed.getByText('Lorry 4980 goes to gate 4');
  await hit.click();
  await expect(page).toHaveURL(/index=9960$/);
  await expect(message).toBeInViewport();
  // There is room to scroll once newer messages have come; the address stays the same.
  await feed.hover();
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect(message).not.toBeInViewport({ timeout: 1000 });
  }).toPass();
  await hit.click();
  await expect(message).toBeInViewport();

  await chip('All').click();
  await expect(hit).toBeVisible();
  const answer = holdNext(page, '**/api/v1/searches');
  await field.fill('gates');
  const held = await answer;
  await expect(hit).toBeHidden();
  await held.continue();
  const another = page.context().waitForEvent('page');
  await page
    .getByRole('link', { name: 'Gates 1 to 8' })
    .first()
    .click({ modifiers: ['Control'] });
  await another;
  await expect(chip('All')).toBeVisible();
  await field.fill('staplerschein');
  await page.getByRole('link', { name: 'Forklift licence' }).click();
  await expect(page.locator('kavo-chat-list').getByRole('link', { name: 'Early shift' })).toBeVisible();
  const askedAgain = page.waitForRequest('**/api/v1/searches');
  await field.click();
  await expect(field).toHaveValue('staplerschein');
  await askedAgain;
  // Whoever is writing only closes it.
  await page.getByRole('combobox', { name: 'Write something' }).press('Escape');
  await expect(page.locator('kavo-chat-list')).toBeVisible();
  await field.click();
  await expect(field).toHaveValue('staplerschein');
  await page.keyboard.type('beata');
  await tenant.control({ fail: { method: 'POST', path: '/api/v1/chats', status: 403, body: {} } });
  await page.getByRole('button', { name: 'Beata Nowak' }).click();
  await expect(page.getByText('You do not have permission to write to this user')).toBeVisible();
  await page.getByRole('button', { name: 'Beata Nowak' }).click();
  await expect(page.locator('kavo-chat').getByRole('heading', { name: 'Beata Nowak' })).toBeVisible();
  await field.click();
  await page.getByRole('button', { name: 'Back' }).click();
  await field.click();
  await expect(field).toHaveValue('');
});

test('chats are muted, hidden and left, and a refusal is shown', async ({ page, tenant }) => {
  await signIn(page, 'ada', '/messages');
  const list = page.locator('kavo-chat-list');
  const choose = async (chat: string, option: string) => {
    await list.getByRole('link', { name: chat }).hover();
    await page.getByRole('button', { name: `Options: ${chat}` }).click();
    await page.getByRole('menu').getByText(option).click();
  };
  const refuse = (method: string, status: number) =>
    tenant.control({ fail: { method, path: '/api/v1/chats', status, body: {} } });

  await refuse('PATCH', 403);
  await choose('Gates', 'Mute chat');
  await expect(page.getByText('You are not authorized to perform the requested action')).toBeVisible();
  await choose('Gates', 'Mute chat');
  await expect(list.getByRole('link', { name: 'Gates' }).locator('.muted')).toBeAttached();

  await list.getByRole('link', { name: 'Early shift' }).click();
  await expect(page.locator('kavo-chat').getByRole('heading', { name: 'Early shift' })).toBeVisible();
  await choose('Early shift', 'Hide chat');
  await expect(page.locator('kavo-chat').getByRole('heading', { name: 'Ben Okafor' })).toBeVisible();
  await expect(list.getByRole('link', { name: 'Early shift' })).toBeHidden();

  await refuse('DELETE', 409);
  for (const isRefused of [true, false]) {
    await choose('Summer party', 'Leave Chat');
    await page.getByRole('button', { name: 'Leave', exact: true }).click();
    await expect(page.getByText('Something went wrong. Please retry')).toBeVisible({ visible: isRefused });
    await expect(list.getByRole('link', { name: 'Summer party' })).toBeVisible({ visible: isRefused });
  }
});

test('what comes late neither hides a new message nor takes anybody away', async ({
  page,
  browser,
  tenant,
}) => {
  await signIn(page, 'ada', '/messages');
  const list = page.locator('kavo-chat-list');
  const message = list.getByText('Gate 1 is on fire');
  const stored = new Promise<() => Promise<void>>((resolve) => {
    const hold = async (route: Route) => {
      const response = await route.fetch();
      resolve(() => route.fulfill({ response }));
    };
    void page.route('**/member-settings/@me', hold, { times: 1 });
  });
  await list.getByRole('link', { name: 'Early shift' }).hover();
  await page.getByRole('button', { name: 'Options: Early shift' }).click();
  await page.getByRole('menuitem', { name: 'Hide chat' }).click();
  const answer = await stored;
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben', `/messages/${earlyShiftChat}`);
  await ben.getByRole('combobox', { name: 'Write something' }).fill('Gate 1 is on fire');
  await ben.keyboard.press('Enter');
  await expect(message).toBeVisible();
  await answer();

  await tenant.control({ fail: { method: 'POST', path: '/api/v1/chats', delay: 30_000 } });
  await page.getByRole('searchbox').click();
  await expect(page.getByText('Search for content or keywords.')).toBeVisible();
  await page.keyboard.type('beata');
  await page.getByRole('button', { name: 'Beata Nowak' }).click();
  const isGivenUp = page.waitForEvent('requestfailed', (request) => request.url().endsWith('/api/v1/chats'));
  await page.getByRole('button', { name: 'Back' }).click();
  await isGivenUp;
  await expect(message).toBeVisible();
});

test('a line of the list begins where its message does, whatever the direction of the name before it', async ({
  page,
}) => {
  await signIn(page, 'ada', '/messages');
  const chat = page.getByRole('link', { name: 'Ben Okafor' });
  await chat.click();
  const field = page.getByRole('combobox', { name: 'Write something' });
  for (const [message, direction] of [
    ['الشاحنة رقم سبعة معطلة', 'rtl'],
    ['Truck 7 is broken', 'ltr'],
  ] as const) {
    await field.fill(message);
    await field.press('Enter');
    await expect(chat.getByText(`You: ${message}`)).toHaveCSS('direction', direction);
  }
});

test('keys reach the chats behind the search, and a new day has their times written anew', async ({
  page,
}) => {
  await page.clock.install();
  await signIn(page, 'ada', '/messages');
  const first = page.locator('kavo-chat-list').getByRole('link').first();
  const time = await first.locator('time').innerText();
  await page.getByRole('button', { name: 'New chat' }).focus();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  await expect(first).toBeFocused();
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.type('gate');
  await expect(page.getByRole('searchbox')).toHaveValue('gate');
  await expect(page.getByRole('heading', { name: 'Messages' })).toBeVisible();
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');
  await expect(first).toBeVisible();
  await page.clock.fastForward('24:00:00');
  await expect(first.locator('time')).not.toHaveText(time);
});

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 844 }, hasTouch: true });

  test('one comes back from a message to what was found', async ({ page }) => {
    await signIn(page, 'ada', '/messages');
    await page.getByRole('searchbox').click();
    await page.getByRole('button', { name: 'Persons' }).waitFor();
    await page.keyboard.type('gate 4 is closed');
    const hit = page.getByRole('link', { name: 'Gate 4 is closed today' });
    await hit.click();
    await page.locator('kavo-chat').getByRole('button', { name: 'Back' }).click();
    await hit.click();
    await expect(page.getByRole('heading', { name: 'Early shift' })).toBeInViewport();
  });

  test('the only administrator of a group is told why to stay', async ({ page }) => {
    await page.route('**/api/v1/chats', async (route) => {
      const answer = await route.fetch();
      const chats = (await answer.json()) as ChatOverviewDTO[];
      await route.fulfill({ json: chats.map((chat) => ({ ...chat, unread_count: 150 })) });
    });
    const left: string[] = [];
    page.on('request', (request) => request.method() === 'DELETE' && left.push(request.url()));
    await signIn(page, 'ben', '/messages');
    const row = page.getByRole('link', { name: 'Hall 2: handover' });
    await expect(row.getByText('99+')).toBeVisible();
    await expectAccessibleInBothThemes(page);

    await row.dispatchEvent('touchstart');
    await page.getByRole('button', { name: 'Leave Chat' }).click();
    await expect(page.getByText('You are the only admin in this group.')).toBeVisible();
    expect(left).toEqual([]);
  });
});
