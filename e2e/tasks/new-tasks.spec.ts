import { ada } from '../../tenant-server/company/users/users.demo';
import { giveTask, openSecondBrowser } from '../support/company';
import { expect, signIn, test } from '../support/tenant';

test('new tasks put a dot on the menu until somebody looks there', async ({ page, browser, tenant }) => {
  await signIn(page, 'ada');
  const menu = page.getByRole('button', { name: /^Menu/ });
  const dot = menu.locator('kavo-count-badge');
  await expect(dot).toBeVisible();
  await menu.click();
  await expect(dot).toBeHidden();

  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben');
  await giveTask(ben, 'Sweep the yard', ada.user_id);
  await expect(dot).toBeVisible();

  // Nobody tells a page that is closed.
  await menu.click();
  await expect(dot).toBeHidden();
  await page.goto('about:blank');
  await giveTask(ben, 'Lock the gate', ada.user_id);
  await page.goto('/newsfeed');
  await expect(dot).toBeVisible();
});
