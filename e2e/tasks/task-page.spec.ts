import { demoId } from '../../tenant-server/company/demo-id';
import { ada } from '../../tenant-server/company/users/users.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { giveTask, openSecondBrowser } from '../support/company';
import { expect, signIn, test } from '../support/tenant';

test('a task is ticked off over a reload, talked about and deleted, and both who have it see that', async ({
  page,
  browser,
  tenant,
}) => {
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben', '/tasks/shared');
  const { task_id: id } = (await giveTask(ben, 'Sweep the yard', ada.user_id)).information;
  await signIn(page, 'ada', '/tasks/actor');
  await page.goto(`/tasks/actor/${id}`);
  await ben.goto(`/tasks/shared/${id}`);
  await expect(ben.getByRole('link', { name: '0 / 1 Completed' })).toBeVisible();

  const box = page.getByRole('checkbox', { name: 'Done' });
  const answerTick = (status: number, times: number) =>
    tenant.control({
      fail: { method: 'PUT', path: `/api/v1/tasks/${id}/recipients/@me`, status, times },
    });
  await answerTick(400, 1);
  await box.press('Space');
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await expect(box).not.toBeChecked();

  await answerTick(502, 3);
  await box.press('Space');
  await expect(box).toBeChecked();
  await page.reload();
  await expect(box).toBeChecked();
  await expect(ben.getByRole('link', { name: '1 / 1 Completed' })).toBeVisible();

  await page.getByRole('textbox', { name: 'Comment to 1 recipient' }).pressSequentially('All clean');
  // Whoever has more to say writes on.
  await page.keyboard.press('Enter');
  await page.keyboard.type('And dry', { delay: 60 });
  await page.keyboard.press('Enter');
  await expect(ben.locator('kavo-comment')).toContainText(['All clean', 'And dry']);
  await expect(ben.getByRole('button', { name: '2 Comments' })).toBeVisible();
  await expectAccessibleInBothThemes(page);
  await expectAccessibleInBothThemes(ben);

  await ben.locator('kavo-top-bar').getByRole('button', { name: 'Options' }).click();
  await ben.getByRole('menuitem', { name: 'Delete' }).click();
  await ben.getByRole('button', { name: 'Delete' }).click();
  await expect(page).toHaveURL(/\/tasks\/actor$/);
  await expect(ben).toHaveURL(/\/tasks\/shared$/);
});

test('whoever follows a link to a task that was just given sees that it is on its way', async ({
  page,
  browser,
  tenant,
}) => {
  await signIn(page, 'ada');
  await page.goto('about:blank');
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben');
  const { task_id: id } = (await giveTask(ben, 'Sweep the yard', ada.user_id)).information;
  await ben.context().close();

  let answer: () => void = () => undefined;
  const isAnswered = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/api/v1/tasks', async (route) => {
    await isAnswered;
    await route.continue();
  });
  await page.goto(`/tasks/actor/${id}`);
  const isAtWork = page.locator('.busy kavo-spinner');
  await expect(isAtWork).toBeVisible();
  answer();
  await expect(page.getByRole('heading', { name: 'Sweep the yard' })).toBeVisible();
  await expect(isAtWork).toBeHidden();
});

test('a task of which a push message told first opens, though the live channel is lost', async ({
  page,
  browser,
  tenant,
}) => {
  await signIn(page, 'ada', '/tasks');
  await expect(page.getByRole('link', { name: 'Book the ferry' })).toBeVisible();
  await tenant.control({ live: 'refuse' }, { live: 'drop' });
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben');
  const { task_id: id } = (await giveTask(ben, 'Sweep the yard', ada.user_id)).information;

  // As the background worker has the page do it.
  await page.evaluate((path) => {
    history.pushState(null, '', path);
    dispatchEvent(new PopStateEvent('popstate'));
  }, `/tasks/actor/${id}`);
  await expect(page.getByRole('heading', { name: 'Sweep the yard' })).toBeVisible();
});

test('a finished task opens by its link where it was never shown', async ({ page }) => {
  await signIn(page, 'ada', `/tasks/actor/${demoId('finished task 2')}`);
  await expect(page.getByRole('heading', { name: 'Print the gate plan for Thursday' })).toBeVisible();
  await expect(page.getByRole('checkbox', { name: 'Done' })).toBeChecked();
});

test('neither an endless title nor thousands of lines freeze a task', async ({ page }) => {
  // A check waits for a page that is busy, however long that takes.
  test.setTimeout(60_000);
  await signIn(page, 'ada', '/home');
  const { information } = await giveTask(page, 'A'.repeat(100_000), ada.user_id, {
    formatted_body: [{ insert: 'No end\n'.repeat(50_000) }],
  });
  await page.goto(`/tasks/actor/${information.task_id}`);
  await expect(page.getByText('No end').first()).toBeVisible();
});
