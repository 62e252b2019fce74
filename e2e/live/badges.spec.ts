import { type Command } from '../../tenant-server/control/control';
import { handoverChat } from '../../tenant-server/company/chats/chats.demo';
import { ada, ben } from '../../tenant-server/company/users/users.demo';
import { openSecondBrowser, write } from '../support/company';
import { expect, signIn, test } from '../support/tenant';

/** Chats that Ada is taken into live, with something unread in each. */
const newChats = (count: number) =>
  Array.from({ length: count }, (_, index): Command => {
    const at = new Date(0).toISOString();
    return {
      publish: {
        to: ada.user_id,
        update: {
          type: 'ChatOverviewDTO',
          action: 'CREATE',
          entity: {
            chat: {
              chat_id: `${index}`,
              title: `${index}`,
              private_chat: false,
              created_at: at,
              updated_at: at,
            },
            members: [{ user_id: ada.user_id }, { user_id: ben.user_id }],
            unread_count: 1,
          },
        },
      },
    };
  });

test('unread chats are counted on the tab and in the navigation', async ({ page, tenant }) => {
  await signIn(page, 'ada');
  await expect(page).toHaveTitle('(3) Acme');
  const chats = page.getByRole('link', { name: 'Chats' });
  await expect(chats).toContainText('3');

  // A lost connection is made up for by loading the list again, which does not have these.
  await expect
    .poll(async () => {
      await tenant.control(...newChats(147));
      return page.title();
    })
    .toBe('(150) Acme');
  await expect(chats).toContainText('99+');
});

test('new messages are counted, and stand in their open chat, where no live channel is let through', async ({
  browser,
  page,
  tenant,
}) => {
  await tenant.control({ live: 'refuse' });
  await page.clock.install();
  await signIn(page, 'ada', `/messages/${handoverChat}`);
  await expect(page.locator('kavo-chat-message').last()).toBeVisible();
  await page.getByRole('link', { name: 'News' }).click();
  await expect(page).toHaveTitle('(3) Acme');
  const other = await openSecondBrowser(browser, tenant);
  await signIn(other, 'ben');
  // In steps, for answers take their time, too.
  const waitUntil = (isSeen: () => Promise<void>) =>
    expect(async () => {
      await page.clock.runFor(25_000);
      await isSeen();
    }).toPass();
  await write(other, handoverChat, 'Snow!');
  await waitUntil(() => expect(page).toHaveTitle('(4) Acme', { timeout: 1000 }));

  await page.getByRole('link', { name: 'Chats' }).click();
  await page.getByRole('link', { name: 'Hall 2: handover' }).click();
  await expect(page.locator('kavo-chat-feed').getByText('Snow!')).toBeInViewport();
  await write(other, handoverChat, 'Ice, too!');
  const latest = page.locator('kavo-chat-feed').getByText('Ice, too!');
  await waitUntil(() => expect(latest).toBeInViewport({ timeout: 1000 }));
});
