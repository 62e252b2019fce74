import { type Page } from '@playwright/test';
import { type CompletedTasksDTO } from '../../src/core-api/tasks/tasks.dto';
import { ada, ben, deniz } from '../../tenant-server/company/users/users.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { giveTask, openSecondBrowser, request } from '../support/company';
import { tabTo } from '../support/keyboard';
import { expect, signIn, test } from '../support/tenant';

const rowOf = (page: Page, title: string) =>
  page.locator('kavo-task-row').filter({ has: page.getByRole('link', { name: title, exact: true }) });
const tickOf = (page: Page, title: string) =>
  page.getByRole('checkbox', { name: 'Done', description: title });
const list = (page: Page, heading: string) => page.getByRole('heading', { name: heading }).locator('+ ul');

test('open tasks stand in the order in which they press, and their chips keep to the clock', async ({
  page,
}) => {
  await page.clock.install({ time: new Date(2024, 2, 1, 9, 30) });
  await signIn(page, 'deniz', '/tasks');
  const due = (day: string, time: string | null = null) => ({ due_date: `${day}T00:00:00Z`, due_time: time });
  const tasks = [
    { title: 'Task A', ...due('2024-05-02', '10:00') },
    { title: 'Task B', ...due('2024-05-01') },
    { title: 'Task C', ...due('2024-05-02', '08:00') },
    { title: 'Task D' },
    { title: 'Task E' },
    { title: 'Task F', ...due('2024-03-01', '10:00') },
  ];
  for (const { title, ...more } of tasks) {
    await giveTask(page, title, deniz.user_id, more);
  }
  const titles = list(page, 'Open').getByRole('link', { name: /^Task .$/ });
  await expect(titles).toHaveText(['F', 'B', 'C', 'A', 'E', 'D'].map((letter) => `Task ${letter}`));

  const chip = rowOf(page, 'Task F').getByText('Today, 10:00');
  await expect(chip).toHaveClass(/today/);
  await page.clock.fastForward('31:00');
  await expect(chip).toHaveClass(/late/);
});

test('what was new in its list counts as seen once one leaves the tasks, not when one opens one', async ({
  page,
  browser,
  tenant,
}) => {
  await signIn(page, 'ada', '/tasks');
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben');
  await giveTask(ben, 'Sweep the yard', ada.user_id);
  const isNew = list(page, 'New').getByRole('link', { name: /pallets|dish|yard/ });
  await expect(isNew).toHaveCount(3);

  const changes: string[] = [];
  page.on('request', (request) => request.method() === 'PUT' && changes.push(request.url()));
  await page.getByRole('link', { name: 'Sweep the yard' }).click();
  await expect(page.getByRole('heading', { name: 'Sweep the yard' })).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(isNew).toHaveCount(3);
  expect(changes).toEqual([]);

  await page.getByRole('link', { name: 'Delegated' }).click();
  await expect(page.getByRole('link', { name: 'Choose new safety shoes' })).toBeVisible();
  await giveTask(ben, 'Lock the gate', ada.user_id);
  await page.getByRole('link', { name: 'News' }).click();
  await expect(page.getByRole('button', { name: /^Menu/ }).locator('kavo-count-badge')).toBeVisible();
  await expect.poll(() => changes.length).toBe(3);
  await page.goto('/tasks');
  await expect(list(page, 'Open').getByRole('link', { name: /pallets|dish|yard/ })).toHaveCount(3);
  await expect(list(page, 'New').getByRole('link')).toHaveText(['Lock the gate']);
  expect(changes).toHaveLength(3);
});

test('a task is ticked off and taken back by keys alone', async ({ page }) => {
  await signIn(page, 'ada', '/tasks');
  await tabTo(page, 'link', 'Book the ferry');
  await page.keyboard.press('Shift+Tab');
  await expect(tickOf(page, 'Book the ferry')).toBeFocused();
  await expectAccessibleInBothThemes(page);
  await page.keyboard.press('Space');
  await expect(rowOf(page, 'Book the ferry')).toBeHidden();
  await expect(page.getByRole('status').getByText('Done: Book the ferry')).toBeAttached();
  // The next one is at hand.
  await expect(tickOf(page, 'Read the works council’s letter')).toBeFocused();

  await tabTo(page, 'link', 'Completed');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('checkbox').first()).toHaveAccessibleDescription('Book the ferry');
  await expectAccessibleInBothThemes(page);
  await tabTo(page, 'link', 'Book the ferry');
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Space');
  await expect(rowOf(page, 'Book the ferry')).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(list(page, 'Open').getByRole('link', { name: 'Book the ferry' })).toBeVisible();
});

test('a tap that was meant for the next row does not tick the one that has just moved there', async ({
  page,
}) => {
  await signIn(page, 'ada', '/tasks');
  const next = tickOf(page, 'Read the works council’s letter');
  await next.evaluate((box) => {
    const rows = new MutationObserver(() => {
      box.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1 }));
      box.classList.add('tapped');
      rows.disconnect();
    });
    rows.observe(box.closest('ul')!, { childList: true });
  });
  await tickOf(page, 'Book the ferry').check();
  await expect(next).toHaveClass(/tapped/);
  await expect(next).not.toBeChecked();
  await expect(rowOf(page, 'Book the ferry')).toBeHidden();
});

test('what everybody has done is no longer late', async ({ page, browser, tenant }) => {
  await signIn(page, 'ada', '/tasks/shared');
  const task = await giveTask(page, 'Sweep the yard', ben.user_id, { due_date: '2024-03-01T00:00:00Z' });
  const late = rowOf(page, 'Sweep the yard').locator('.late');
  await expect(late).toBeVisible();
  const colleague = await openSecondBrowser(browser, tenant);
  await signIn(colleague, 'ben');
  await request(colleague, `/api/v1/tasks/${task.information.task_id}/recipients/@me`, {
    method: 'PUT',
    body: JSON.stringify({ status: 'FINISHED' }),
  });
  await expect(late).toBeHidden();
});

test('a chip does what it says, each time, and the rest of the row opens the task', async ({ page }) => {
  await signIn(page, 'ada', '/tasks');
  const row = rowOf(page, 'Count the pallets');
  for (let time = 1; time <= 2; time++) {
    await row.getByRole('button', { name: 'From Ben Okafor' }).click();
    await expect(page.getByRole('dialog').getByText('Shift leader')).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toBeHidden();
  }
  // What only tells something lies under the link.
  await row.getByText('Today, 18:00').click({ force: true });
  await expect(page).toHaveURL(/\/tasks\/actor\/.+/);

  await page.goto('/tasks/shared');
  await expect(rowOf(page, 'Read the rules for the fire drill')).toBeVisible();
  await expectAccessibleInBothThemes(page);
  await rowOf(page, 'Read the rules for the fire drill')
    .getByRole('link', { name: '2 / 4 Completed' })
    .click();
  await expect(page).toHaveURL(/\/tasks\/shared\/.+\/pending\/done$/);
});

test('who comes back from a task finds the list where they left it', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 500 });
  await signIn(page, 'ada', '/tasks');
  for (const [path, title] of [
    ['/tasks', 'Book the ferry'],
    ['/tasks/shared', 'Have the forklifts inspected'],
    ['/tasks/completed', 'Walk the inspectors through hall 3'],
  ] as const) {
    await page.goto(path);
    const link = page.getByRole('link', { name: title }).first();
    await expect(link).not.toBeInViewport();
    // No hand clicks in the very moment in which it scrolls.
    await link.scrollIntoViewIfNeeded();
    await expect(link).toBeInViewport();
    await link.click();
    await expect(page.getByRole('heading', { name: title })).toBeVisible();
    await page.getByRole('button', { name: 'Back' }).click();
    await expect(link).toBeInViewport();
  }
});

test('a page of finished tasks that brings nothing new is followed by the next', async ({ page }) => {
  const finished = (id: string) => ({
    task_id: id,
    title: `Finished ${id}`,
    author_id: ben.user_id,
    created_at: '2024-03-01T10:00:00Z',
    attachments: [],
  });
  const pages: Partial<Record<string, CompletedTasksDTO>> = {
    '': { tasks: [finished('one')], task_finished_at: {}, cursor: 'second', has_more: true },
    second: { tasks: [finished('one')], task_finished_at: {}, cursor: 'third', has_more: true },
    third: { tasks: [finished('two')], task_finished_at: {}, has_more: false },
  };
  await page.route(/api\/v1\/tasks\/completed/, (route) =>
    route.fulfill({ json: pages[new URL(route.request().url()).searchParams.get('cursor') ?? ''] }),
  );
  await signIn(page, 'ada', '/tasks/completed');
  await expect(page.getByRole('link', { name: /^Finished/ })).toHaveCount(2);
});
