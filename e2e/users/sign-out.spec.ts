import { type Page } from '@playwright/test';
import { ada, ben } from '../../tenant-server/company/users/users.demo';
import { beginPost } from '../support/editors';
import { holdNext } from '../support/hold-next';
import { Pushes, shownNotifications, withNotifications } from '../support/pushes';
import { expect, signIn, signOut, test } from '../support/tenant';

test.use(withNotifications);

/** Leaves a draft, as somebody who is typing does. */
const leaveDraft = (page: Page) =>
  page.evaluate(
    () =>
      new Promise((resolve, reject) => {
        const opening = indexedDB.open('kavo-drafts');
        opening.onsuccess = () => {
          const writing = opening.result.transaction('drafts', 'readwrite');
          writing.objectStore('drafts').put({ owner: 'chat', ID: '1', payload: 'Dear Ben' });
          writing.oncomplete = resolve;
          writing.onerror = reject;
          opening.result.close();
        };
      }),
  );

/** How many records each of the local databases holds. */
const localData = (page: Page) =>
  page.evaluate(async () => {
    const counts: Record<string, number> = {};
    for (const { name = '' } of await indexedDB.databases()) {
      const database = await new Promise<IDBDatabase>((resolve) => {
        const opening = indexedDB.open(name);
        opening.onsuccess = () => resolve(opening.result);
      });
      for (const table of database.objectStoreNames) {
        counts[name] = await new Promise<number>((resolve) => {
          const counting = database.transaction(table).objectStore(table).count();
          counting.onsuccess = () => resolve(counting.result);
        });
      }
      database.close();
    }
    return counts;
  });

test('who has to sign in anew finds the draft again, and nobody else does', async ({ page, context }) => {
  await signIn(page, 'ada');
  await leaveDraft(page);
  await page.route(/\/api\/v2\/users\/@me/, (route) =>
    route.fulfill({ status: 401, body: `User ${ada.user_id} is deleted` }),
  );
  await page.reload();
  await expect(page.getByLabel('Username')).toBeVisible();
  await page.unrouteAll();

  await signIn(page, 'ada');
  expect((await localData(page))['kavo-drafts']).toBe(1);

  const other = await context.newPage();
  await other.route(/\/api\/v2\/users\/@me/, (route) =>
    route.fulfill({ status: 401, body: `User ${ada.user_id} is deleted` }),
  );
  await other.goto('/');
  await expect(other.getByLabel('Username')).toBeVisible();
  await other.unrouteAll();
  await signIn(other, ben.first_name!);
  expect((await localData(other))['kavo-drafts']).toBe(0);
});

test('what is not sent yet is named before somebody signs out', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  await page.route('**/api/v1/chats/*/messages', (route) => route.fulfill({ status: 502 }));
  const field = page.getByRole('combobox', { name: 'Write something' });
  await field.fill('Gate 4 is open');
  await field.press('Enter');
  const message = page.locator('kavo-chat-feed').getByText('Gate 4 is open');
  await expect(message).toBeVisible();

  await signOut(page);
  await expect(page.getByText('Sending what you have written')).toBeVisible();
  const question = page.getByRole('dialog', { name: '"Gate 4 is open"' });
  await expect(question.getByRole('heading', { name: 'Log out anyway?' })).toBeVisible();
  await question.getByRole('button', { name: 'Cancel' }).click();

  await page.unrouteAll();
  await page.getByRole('button', { name: 'Logout' }).click();
  await expect(page.getByLabel('Username')).toBeVisible();
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  await expect(message).toBeVisible();
});

test('a post is named before somebody signs out as long as it is only begun, and waited for while it goes out', async ({
  page,
}) => {
  await signIn(page, 'ada', '/newsfeed');
  const { title, button } = await beginPost(page, 'Warehouse North');
  const leave = async () => {
    await page.keyboard.press('Escape');
    await expect(title).toBeHidden();
    await page.keyboard.press('Escape');
    await signOut(page);
  };
  await title.fill('Safety week');
  await leave();
  const question = page.getByRole('dialog', { name: '"Safety week"' });
  await question.getByRole('button', { name: 'Cancel' }).click();
  await expect(question).toBeHidden();
  await page.keyboard.press('Escape');

  await beginPost(page, 'Warehouse North');
  await expect(title).toHaveValue('Safety week');
  const sent = holdNext(page, '**/posts');
  await button('Create').click();
  const post = await sent;
  await leave();
  await expect(page.getByText('Sending what you have written')).toBeVisible();
  await post.fallback();
  await expect(page.getByLabel('Username')).toBeVisible();
});

test.describe('with push messages', () => {
  test.use({ serviceWorkers: 'allow', permissions: ['notifications'] });

  test('a signed-out browser keeps nothing and shows no push', async ({ page, context }) => {
    await signIn(page, 'ada');
    await leaveDraft(page);
    const pushes = await Pushes.to(page);
    const task = (id: string) => ({ contentType: 'task', contentId: id, eventId: id });
    await pushes.deliver(task('task-1'));
    await expect.poll(() => shownNotifications(page)).toHaveLength(1);
    const sleeping = await context.newPage();
    await sleeping.goto('/groups');

    await signOut(page);
    await expect(page.getByLabel('Username')).toBeVisible();
    await expect(sleeping.getByLabel('Username')).toBeVisible();
    await page.goto('/about/privacy');
    expect(await shownNotifications(page)).toEqual([]);
    expect(await localData(page)).toMatchObject({ 'kavo-drafts': 0, 'kavo-channels-db': 0 });
    const failed = pushes.worker.waitForEvent('console', (line) => line.type() === 'error');
    await pushes.deliver(task('task-2'));
    await failed;
    expect(await shownNotifications(page)).toEqual([]);
  });
});
