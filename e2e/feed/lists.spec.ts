import { type Page } from '@playwright/test';
import { earlyShift } from '../../tenant-server/company/groups/groups.demo';
import { ada, ben } from '../../tenant-server/company/users/users.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { giveTask, openSecondBrowser, publish } from '../support/company';
import { holdNext } from '../support/hold-next';
import { expect, signIn, test } from '../support/tenant';

const BOOKMARKS = '/api/v2/users/@me/bookmarks';

const postCalled = (page: Page, title: string) =>
  page.locator('kavo-post').filter({ has: page.getByRole('heading', { name: title, exact: true }) });

async function toggleSaved(page: Page, title: string, action: string): Promise<void> {
  await postCalled(page, title).getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: action }).click();
}

test('two posts saved at once on a slow server are both saved after a reload', async ({ page, tenant }) => {
  // The list of saved posts was asked for before, and answers in between.
  await tenant.control(
    { fail: { method: 'GET', path: BOOKMARKS, delay: 2500 } },
    { fail: { method: 'POST', path: BOOKMARKS, delay: 2000, times: 2 } },
  );
  await signIn(page, 'ada', `/groups/${earlyShift.group_id}`);
  const headings = page.locator('kavo-post').getByRole('heading');
  await expect(headings.nth(1)).toBeVisible();
  const titles = (await headings.allTextContents()).slice(0, 2);
  for (const title of titles) {
    await toggleSaved(page, title, 'Save post');
  }
  await expect(page.getByText('Post saved')).toBeVisible();

  await page.goto('/bookmarks');
  await expect(page.getByText('2 posts')).toBeVisible();
  for (const title of titles) {
    await expect(postCalled(page, title)).toBeVisible();
  }
  await expectAccessibleInBothThemes(page);

  await tenant.control({ fail: { method: 'DELETE', path: BOOKMARKS, status: 403, delay: 500 } });
  await toggleSaved(page, titles[0] ?? '', 'Unsave post');
  await expect(page.getByText('1 post', { exact: true })).toBeVisible();
  await expect(page.getByText('2 posts')).toBeVisible();
});

for (const { path, sign, list } of [
  { path: '/bookmarks', sign: 'You do not have any saved posts yet.', list: BOOKMARKS },
  { path: '/newsfeed/scheduled', sign: 'Scheduled for', list: 'published=false' },
]) {
  test(`posts that are pulled down are loaded again, and the sign for it goes: ${path}`, async ({ page }) => {
    await signIn(page, 'ada', path);
    await expect(page.getByText(sign).first()).toBeVisible();
    const refreshed = page.waitForRequest((request) => request.url().includes(list));
    await page.locator('kavo-post-feed kavo-content').evaluate((target) => {
      const touch = (name: string, clientY: number) =>
        target.dispatchEvent(
          new TouchEvent(name, { touches: [new Touch({ identifier: 1, target, clientY })], bubbles: true }),
        );
      touch('touchstart', 200);
      touch('touchmove', 400);
      touch('touchend', 400);
    });
    await refreshed;
    await expect(page.locator('kavo-pull-to-refresh')).toBeHidden();
  });
}

test('whoever is at the end of the news before they are loaded anew can read on', async ({ page }) => {
  await signIn(page, 'ada', '/newsfeed');
  const posts = page.locator('kavo-post-feed [data-position]');
  await expect(posts.first()).toBeVisible();
  await page.getByRole('link', { name: 'Saved' }).click();
  await expect(page).toHaveURL('/bookmarks');

  const beginning = holdNext(page, /\/newsfeed\?(?!.*(published=false|highlighted=true))/);
  await page.goBack();
  await beginning;
  const toTheEnd = async () => {
    await page.locator('kavo-post-feed kavo-content').evaluate((scroller) => scroller.scrollTo(0, 1e6));
    await expect(page.locator('[data-position="19"]')).toBeInViewport({ timeout: 1000 });
  };
  await expect(toTheEnd).toPass();
  await (await beginning).continue();
  await expect(page.locator('[data-position="20"]')).toBeAttached();
});

test('a search tells when it has failed, opens what it found, and is still there after a restart', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada', '/newsfeed');
  await page.getByRole('button', { name: 'Search' }).click();
  const dialog = page.getByRole('dialog');
  const field = dialog.getByRole('searchbox');
  await tenant.control({ fail: { method: 'POST', path: '/api/v1/search', status: 404 } });
  await field.fill('racking');
  await dialog.getByRole('button', { name: 'Try again' }).click();
  const hit = dialog.getByRole('link', { name: 'The new racking in hall 3 is open' });
  await expect(hit).toBeVisible();
  await expectAccessibleInBothThemes(page);

  await hit.click();
  await expect(page).toHaveURL(/\/groups\/[^/]+\/post\/[^/]+$/);
  await expect(page.getByRole('heading', { name: 'The new racking in hall 3 is open' })).toBeVisible();
  await publish(page, earlyShift.group_id, { title: 'Racking inspection tomorrow' });
  await page.goBack();
  await page.getByRole('button', { name: 'Search' }).click();
  await expect(dialog.getByRole('link', { name: 'Racking inspection tomorrow' })).toBeVisible();
  await page.goto('/newsfeed?modal=search');
  await expect(field).toHaveValue('racking');
  await expect(hit).toBeVisible();
  await page.keyboard.type('zz');
  await expect(field).toHaveValue('zz');
  await expect(dialog.getByText("we couldn't find anything")).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(field).toHaveValue('');
  await expect(field).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL(/\/newsfeed$/);
});

test('what is typed while the last search is still being read stays', async ({ page }) => {
  await page.addInitScript(() => {
    const { get } = IDBObjectStore.prototype;
    const isReleased = new Promise<void>((resolve) => Object.assign(window, { releaseSearches: resolve }));
    IDBObjectStore.prototype.get = function (key) {
      if (String(key).startsWith('search-')) {
        Object.defineProperty(this.transaction, 'oncomplete', {
          set: (listener: () => void) => void isReleased.then(listener),
        });
      }
      return get.call(this, key);
    };
  });
  const field = page.getByRole('searchbox');
  const typeOn = async () => {
    await page.keyboard.type('gat');
    await expect(field).toHaveValue('gat');
    await page.evaluate(async () => {
      (window as unknown as { releaseSearches: () => void }).releaseSearches();
      // By then what was read is shown.
      await new Promise((resolve) => requestAnimationFrame(() => requestIdleCallback(resolve)));
    });
    await page.keyboard.type('e');
    await expect(field).toHaveValue('gate');
  };
  await signIn(page, 'ada', '/newsfeed');
  await page.getByRole('button', { name: 'Search' }).click();
  await expect(field).toBeFocused();
  await typeOn();

  await page.goto('/messages');
  await field.click();
  await expect(page.getByText('Search for content or keywords.')).toBeVisible();
  await typeOn();
});

test('an activity about a task opens it, for whoever got it and for whoever gave it', async ({
  page,
  browser,
  tenant,
}) => {
  const other = await openSecondBrowser(browser, tenant);
  await signIn(other, 'ben');
  await giveTask(other, 'Sweep the yard', ada.user_id);
  await signIn(page, 'ada', '/activities');
  await page.getByRole('button', { name: 'Ben Okafor assigned you a task' }).click();
  await expect(page.getByRole('heading', { name: 'Sweep the yard' })).toBeVisible();

  const { information } = await giveTask(page, 'Count the ladders', ben.user_id);
  await other.goto(`/tasks/actor/${information.task_id}`);
  await other.getByRole('checkbox', { name: 'Done' }).check();
  await page.goto('/activities');
  await page.getByRole('button', { name: 'Ben Okafor completed a task' }).click();
  await expect(page).toHaveURL(`/tasks/shared/${information.task_id}`);
  await expect(page.getByRole('heading', { name: 'Count the ladders' })).toBeVisible();
});

test('activities that were read on another device are not new here; those that one comes back to are', async ({
  page,
  browser,
  tenant,
}) => {
  const other = await openSecondBrowser(browser, tenant);
  await signIn(other, 'ben');
  await giveTask(other, 'Sweep the yard', ada.user_id);
  // What is younger than ten minutes counts as new anyway.
  await page.clock.install({ time: Date.now() + 11 * 60_000 });
  await signIn(page, 'ada', '/newsfeed');
  const bell = page.getByRole('button', { name: 'Activities' });
  const dot = bell.locator('kavo-count-badge');
  await expect(dot).toBeVisible();
  const phone = await openSecondBrowser(browser, tenant);
  await signIn(phone, 'ada', '/activities');
  await expect(dot).toBeHidden();

  await giveTask(other, 'Count the ladders', ada.user_id);
  await expect(dot).toBeVisible();
  await bell.click();
  const rows = page.locator('kavo-activity-items').locator('h2, button');
  const expectOneNew = async () => {
    await expect(rows.nth(0)).toHaveText('New');
    await expect(rows.nth(1)).toContainText('Count the ladders');
    await expect(rows.nth(2)).toHaveRole('heading');
  };
  await expectOneNew();
  await rows.nth(1).click();
  await expect(page.getByRole('heading', { name: 'Count the ladders' })).toBeVisible();
  await page.goBack();
  await expectOneNew();
});

test('the ages in an open list of activities follow the clock', async ({ page }) => {
  await page.clock.install();
  await signIn(page, 'ada', '/activities');
  const age = page.locator('kavo-activity-items small').first();
  const before = await age.textContent();
  await page.clock.fastForward('50:00:00');
  await expect(age).not.toHaveText(before!);
});

test('a name with markup is shown as it is written', async ({ page, browser, tenant }) => {
  const name = '<b>Eve</b>';
  const other = await (await browser.newContext({ baseURL: tenant.url, locale: 'en-US' })).newPage();
  const asked = other.waitForRequest((request) => request.url().includes('/api/'));
  await signIn(other, 'ben');
  const { authorization = '' } = (await asked).headers();
  const renamed = await other.request.post('/auth/realms/acme/account', {
    headers: { authorization },
    data: { firstName: name, lastName: 'Okafor', email: ben.email, attributes: {} },
  });
  expect(renamed.ok()).toBe(true);

  await signIn(page, 'ada', '/activities');
  await expect(page.getByRole('button', { name }).first()).toBeVisible();
  await expectAccessibleInBothThemes(page);
  await page.goto(`/groups/${earlyShift.group_id}`);
  await expect(page.locator('kavo-post').getByText(`${name} Okafor`).first()).toBeVisible();
  await page.getByRole('button', { name: 'Group info' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Members' }).click();
  await expect(page.getByRole('dialog', { name: 'Members' }).getByText(`${name} Okafor`)).toBeVisible();
  await page.goto('/newsfeed/scheduled');
  await expect(page.locator('kavo-post').getByText(`${name} Okafor`).first()).toBeVisible();
  await expectAccessibleInBothThemes(page);
});
