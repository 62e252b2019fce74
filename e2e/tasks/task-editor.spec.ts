import { type Page } from '@playwright/test';
import { type TaskCreationDTO, type TaskUpdateDTO } from '../../src/core-api/tasks/tasks.dto';
import { demoId } from '../../tenant-server/company/demo-id';
import { forkliftLicence } from '../../tenant-server/company/groups/groups.demo';
import { fireDrill } from '../../tenant-server/company/tasks/tasks.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { openSecondBrowser, request } from '../support/company';
import { editorOf } from '../support/editors';
import { tabTo } from '../support/keyboard';
import { picture } from '../support/picture';
import { forgetGroups } from '../support/forget-groups';
import { holdCode } from '../support/slow-code';
import { expect, signIn, test } from '../support/tenant';

/** Everybody has it. */
const holidayWishes = demoId('task Hand in the holiday wishes for next year');
const list = { name: 'list.txt', mimeType: 'text/plain', buffer: Buffer.from('Gloves, helmet') };

async function beginTask(page: Page) {
  await page.getByRole('button', { name: 'Task', exact: true }).click();
  const editor = editorOf(page);
  await expect(editor.title).toBeFocused();
  return editor;
}

const optionsOf = (page: Page, title: string) =>
  page.getByRole('button', { name: 'Options', description: title });

async function editTask(page: Page, title: string) {
  await optionsOf(page, title).click();
  await page.getByRole('menuitem', { name: 'Edit' }).click();
  const editor = editorOf(page);
  await expect(editor.title).toHaveValue(title);
  await expect(editor.button('Save')).toBeEnabled();
  return editor;
}

const sentTask = async (page: Page, method: 'POST' | 'PATCH') => {
  const request = await page.waitForRequest(
    (each) => each.method() === method && new URL(each.url()).pathname.startsWith('/api/v1/tasks'),
  );
  return request.postDataJSON() as TaskCreationDTO & TaskUpdateDTO;
};

test('a task for others is written without a mouse', async ({ browser, page, tenant }) => {
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben', '/tasks/actor');
  await signIn(page, 'ada', '/tasks/actor');
  await tabTo(page, 'button', 'Task');
  await page.keyboard.press('Enter');
  const { title, button } = editorOf(page);
  await expect(title).toBeFocused();
  await title.fill('🎄'.repeat(151));
  await expect(title).toHaveValue('🎄'.repeat(150));
  await expect(page.getByText('Maximum length of 150 characters reached')).toBeVisible();
  await expect(button('Create')).toBeEnabled();
  await title.fill('');
  await page.keyboard.press('Control+Enter');
  await expect(button('Create')).toBeDisabled();
  await page.keyboard.type('Sweep the yard');

  await tabTo(page, 'button', 'Assign people');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('searchbox')).toBeFocused();
  await page.keyboard.type('ben okafor');
  await tabTo(page, 'option', /Ben Okafor/);
  await page.keyboard.press('Enter');
  // Nobody who is out of sight is picked.
  await tabTo(page, 'option', /Amara Diallo/);
  await page.keyboard.press('End');
  await expect(page.getByRole('listbox')).toBeFocused();
  await page.keyboard.press('Enter');
  await tabTo(page, 'button', 'Done', 'Shift+Tab');
  await page.keyboard.press('Enter');
  await expect(button('1 person')).toBeFocused();

  await tabTo(page, 'button', 'Due date');
  await page.keyboard.press('Enter');
  await expect(button('Done')).toBeDisabled();
  await tabTo(page, 'combobox', 'Date');
  await page.keyboard.press('Enter');
  const day = page.getByRole('grid').locator(':focus');
  await expect(day).toHaveAttribute('aria-current', 'date');
  // It may be midnight before the task is sent.
  const tomorrow = Date.parse(`${await day.getAttribute('aria-label')} UTC`) + 24 * 60 * 60 * 1000;
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Enter');
  await expectAccessibleInBothThemes(page);
  await tabTo(page, 'button', 'Done', 'Shift+Tab');
  await page.keyboard.press('Enter');
  await expect(button('Remove: Due date')).toBeVisible();
  await tabTo(page, 'switch', 'Comments');
  await page.keyboard.press('Space');
  await expectAccessibleInBothThemes(page);

  const sent = sentTask(page, 'POST');
  let send: () => void = () => undefined;
  const isFree = new Promise<void>((resolve) => (send = resolve));
  await page.route('**/api/v1/tasks', async (route) => {
    await isFree;
    await route.continue();
  });
  await page.keyboard.press('Control+Enter');
  await expect(page).toHaveURL(/\/tasks\/shared$/);
  const row = page.locator('kavo-task-row').filter({ hasText: 'Sweep the yard' });
  await expect(row).toContainText('Publishing...');
  send();
  await expect(row).toContainText('0 / 1 Completed');
  await expect(ben.getByRole('link', { name: 'Sweep the yard' })).toBeVisible();
  expect(await sent).toMatchObject({
    due_date: new Date(tomorrow).toISOString(),
    due_time: null,
    comments_enabled: true,
  });
});

test('a new task is neither lost nor made twice, refused or without a connection', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada', '/tasks/actor');
  const { title, text, button } = await beginTask(page);
  const attach = page.getByLabel('Add attachment');
  await title.fill('Order gloves');
  await text.click();
  await page.keyboard.type('Sizes 8 to 11');
  let upload: () => void = () => undefined;
  const isFree = new Promise<void>((resolve) => (upload = resolve));
  await page.route('**/media/uploads/**', async (route) => {
    await isFree;
    await route.continue();
  });
  await attach.setInputFiles(list);
  await expect(page.locator('kavo-file-chip-upload').getByText(list.name)).toBeVisible();
  // Only what is uploaded can be kept.
  await button('Close').click();
  await expect(page.getByText('attachments that are not uploaded yet will be discarded')).toBeVisible();
  await button('Cancel').click();
  upload();
  await expect(button('Create')).toBeEnabled();
  await button('Close').click();
  await expect(title).toBeHidden();

  await beginTask(page);
  await expect(page.locator('kavo-file-chip-upload').getByText(list.name)).toBeVisible();
  await expect(button('Create')).toBeEnabled();
  await tenant.control({ fail: { method: 'POST', path: '/api/v1/tasks', status: 400 } });
  await button('Create').click();
  await expect(page.getByText('Something went wrong. Please retry')).toBeVisible();
  await expect(page.getByRole('link', { name: 'Order gloves' })).toBeHidden();

  await beginTask(page);
  await expect(title).toHaveValue('Order gloves');
  await expect(text).toHaveText('Sizes 8 to 11');
  await expect(page.locator('kavo-file-chip-upload').getByText(list.name)).toBeVisible();
  await expect(button('Create')).toBeEnabled();
  await page.route('**/api/v1/tasks', (route) =>
    route.request().method() === 'POST' ? route.abort() : route.continue(),
  );
  await button('Create').click();
  const task = page.getByRole('link', { name: 'Order gloves' });
  await expect(task).toBeVisible();
  await page.reload();
  await expect(task).toBeVisible();
  await page.unrouteAll();
  await expect(optionsOf(page, 'Order gloves')).toBeVisible();
  await expect(task).toHaveCount(1);
  await task.click();
  await expect(page.getByRole('link', { name: list.name }).first()).toBeVisible();
});

test('the pictures of a task that was begun are to be seen in every tab', async ({ page }) => {
  await signIn(page, 'ada', '/tasks/actor');
  const { pictures } = await beginTask(page);
  await page.getByLabel('Add media').setInputFiles(await picture('gate.png', 'red'));
  await expect(pictures).toBeVisible();

  const otherTab = await page.context().newPage();
  await otherTab.goto('/tasks/actor');
  const there = (await beginTask(otherTab)).pictures;
  await expect.poll(() => there.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
  await otherTab.getByRole('button', { name: 'Remove' }).click();
  await expect(pictures).toHaveCount(0);
});

test('what is set before the editor of the text is there stays', async ({ page }) => {
  await signIn(page, 'ada', '/tasks/actor');
  const deliver = await holdCode(page, 'ql-editor');
  const { title, text, button } = await beginTask(page);
  await title.fill('Order gloves');
  await button('Assign people').click();
  await page.getByRole('option', { name: /Ben Okafor/ }).click();
  await button('Done').click();
  await button('Close').click();
  await expect(title).toBeHidden();

  await beginTask(page);
  await expect(button('1 person')).toBeVisible();
  await page.getByRole('switch', { name: 'Comments' }).press('Space');
  deliver();
  await expect(text).toBeVisible();
  await expect(button('Create')).toBeEnabled();
  await expect(button('1 person')).toBeVisible();
  await expect(page.getByRole('switch', { name: 'Comments' })).toBeChecked();
  await expect(title).toHaveValue('Order gloves');
});

test('a task that was begun for a group is still for it while no group is known', async ({ page }) => {
  await signIn(page, 'ada', '/tasks/actor');
  const { title, button } = await beginTask(page);
  await title.fill('Order gloves');
  await button('Assign groups').click();
  await page.getByRole('checkbox', { name: /Forklift licence/ }).click();
  await button('Done').click();
  await expect(button('1 group')).toBeVisible();
  await button('Close').click();
  await expect(title).toBeHidden();

  await forgetGroups(page);
  let tellGroups = (): void => undefined;
  const areTold = new Promise<void>((resolve) => (tellGroups = resolve));
  await page.route('**/users/@me/groups*', async (route) => {
    await areTold;
    await route.continue();
  });
  await page.reload();
  await beginTask(page);
  await expect(button('1 group')).toBeVisible();
  const told = page.waitForResponse('**/users/@me/groups*');
  tellGroups();
  await (await told).finished();
  await expect(button('Create')).toBeEnabled();
  await expect(button('1 group')).toBeVisible();
});

test('whoever writes a task for a group learns that the group is gone', async ({ page }) => {
  await signIn(page, 'ada', '/tasks/actor');
  const { button } = await beginTask(page);
  await button('Assign groups').click();
  await page.getByRole('checkbox', { name: /Forklift licence/ }).click();
  await button('Done').click();
  await expect(button('1 group')).toBeVisible();
  await request(page, `/api/v1/groups/${forkliftLicence.group_id}`, { method: 'DELETE' });
  await expect(page.getByText('You are no longer a member of this group')).toBeVisible();
  await expect(button('Assign groups')).toBeVisible();
});

test('a copy goes to the same people, and opens once however often it was asked for', async ({ page }) => {
  await signIn(page, 'ada', `/tasks/shared/${fireDrill}`);
  let answer: () => void = () => undefined;
  const isAnswered = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/recipients*', async (route) => {
    await isAnswered;
    // Of the first question nobody awaits the answer.
    await route.continue().catch(() => undefined);
  });
  for (let time = 1; time <= 2; time++) {
    const asked = page.waitForRequest('**/recipients*');
    await page.locator('kavo-top-bar').getByRole('button', { name: 'Options' }).click();
    await page.getByRole('menuitem', { name: 'Duplicate' }).click();
    await asked;
  }
  await expect(page.getByRole('progressbar')).toBeVisible();
  answer();
  const { title, button } = editorOf(page);
  await expect(title).toHaveValue('Read the rules for the fire drill');
  await expect(button('4 people')).toBeVisible();
  await expect(button('Due date')).toBeVisible();
  await button('Create').click();
  await expect(page).toHaveURL(/\/tasks\/shared$/);
  await expect(page.getByRole('link', { name: 'Read the rules for the fire drill' })).toHaveCount(2);
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('nothing written in a copy and nobody who was picked is lost by a slip', async ({ page }) => {
  await signIn(page, 'ada', `/tasks/shared/${fireDrill}`);
  const { title, button } = editorOf(page);
  const copy = async () => {
    await page.locator('kavo-top-bar').getByRole('button', { name: 'Options' }).click();
    await page.getByRole('menuitem', { name: 'Duplicate' }).click();
    await expect(button('Create')).toBeEnabled();
  };
  await copy();
  await page.keyboard.press('Escape');
  await expect(title).toBeHidden();

  await copy();
  await title.fill('Read the new rules');
  await page.keyboard.press('Escape');
  await button('Cancel').click();
  await expect(title).toHaveValue('Read the new rules');
  await button('Close').click();
  await button('Discard').click();
  await expect(title).toBeHidden();

  await page.getByRole('link', { name: /2 \/ 4/ }).click();
  await button('Assign others').click();
  await page.getByRole('searchbox').fill('diego');
  await page.getByRole('option', { name: /Diego/ }).click();
  await expect(page.getByRole('searchbox')).toHaveValue('');
  await page.mouse.click(5, 5);
  await button('Cancel').click();
  await expect(page.getByRole('dialog').getByText('1 selected')).toBeVisible();
});

test('a task that was deleted since its menu was opened is not edited any more', async ({ page }) => {
  await signIn(page, 'ada', '/tasks/shared');
  await optionsOf(page, 'Read the rules for the fire drill').click();
  await request(page, `/api/v1/tasks/${fireDrill}`, { method: 'DELETE' });
  // Below the open menu no link has a role.
  await expect(page.locator('a', { hasText: 'Read the rules for the fire drill' })).toHaveCount(0);
  await page.getByRole('menuitem', { name: 'Edit' }).click();
  await expect(page.getByText('The task has been deleted by the creator')).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('an open dialog follows what is changed elsewhere, and keeps what is written in it', async ({
  browser,
  page,
  tenant,
}) => {
  const former = 'Read the rules for the fire drill';
  const laptop = await openSecondBrowser(browser, tenant);
  await signIn(laptop, 'ada', '/tasks/shared');
  await signIn(page, 'ada', '/tasks/shared');
  const here = await editTask(page, former);
  const there = await editTask(laptop, former);
  await here.title.fill('Read the rules');
  await there.text.press('Control+End');
  await laptop.keyboard.type(' Bring a coat.');
  await there.button('Remove: Due date').click();
  await there.button('Save').click();
  await expect(here.text).toHaveText(/Bring a coat/);
  await expect(here.button('Remove: Due date')).toBeHidden();
  await expect(here.title).toHaveValue('Read the rules');

  await tenant.control({ fail: { method: 'PATCH', path: '/api/v1/tasks', status: 400 } });
  await here.button('Save').click();
  await expect(page.getByText('Something went wrong. Please retry')).toBeVisible();
  await page.reload();
  await optionsOf(page, former).click();
  await page.getByRole('menuitem', { name: 'Edit' }).click();
  await expect(here.title).toHaveValue('Read the rules');
  await here.button('Save').click();
  await expect(laptop.getByRole('link', { name: 'Read the rules', exact: true })).toBeVisible();
});

test('who has done a task leaves the list of those who have not, and nobody else moves', async ({
  page,
  browser,
  tenant,
}) => {
  await signIn(page, 'ada', `/tasks/shared/${holidayWishes}/pending/open`);
  const list = page.locator('kavo-user-list');
  await expect(page.getByRole('listitem').first()).toBeVisible();
  await list.evaluate((element) => element.scrollTo(0, 1100));
  const row = page.getByRole('listitem').filter({ hasText: 'Fatima Haddad' });
  await expect(row).toBeInViewport({ ratio: 1 });
  await expect(row).toHaveAttribute('aria-posinset', '18');
  const place = await row.boundingBox();

  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben');
  await request(ben, `/api/v1/tasks/${holidayWishes}/recipients/@me`, {
    method: 'PUT',
    body: JSON.stringify({ status: 'FINISHED' }),
  });
  await expect(row).toHaveAttribute('aria-posinset', '17');
  expect(await row.boundingBox()).toEqual(place);
  await list.evaluate((element) => element.scrollTo(0, 0));
  await expect(page.getByRole('listitem').filter({ hasText: 'Amara Diallo' })).toBeVisible();
  await expect(page.getByRole('listitem').filter({ hasText: 'Ben Okafor' })).toBeHidden();
});

test('its author sees who has done a task, assigns others and takes people out', async ({ page, tenant }) => {
  await signIn(page, 'ada', `/tasks/shared/${fireDrill}`);
  await page.getByRole('link', { name: /2 \/ 4/ }).click();
  await expect(page).toHaveURL(/\/pending\/done$/);
  const row = (name: string) => page.getByRole('listitem').filter({ hasText: name });
  const tab = (name: string) => page.getByRole('tab', { name });
  await expect(row('Carla Jensen')).toBeVisible();
  await expectAccessibleInBothThemes(page);

  const { button } = editorOf(page);
  await button('Assign others').click();
  await expect(page.getByRole('option', { name: /Carla Jensen/ })).toBeDisabled();
  await page.getByRole('searchbox').fill('diego');
  await page.getByRole('option', { name: /Diego/ }).click();
  await expect(page.getByRole('searchbox')).toHaveValue('');
  await tenant.control({ fail: { method: 'PATCH', path: '/api/v1/tasks', status: 403 } });
  const assign = page.getByRole('dialog').getByRole('button', { name: 'Assign others' });
  await assign.click();
  await expect(page.getByText('You are not authorized to perform the requested action')).toBeVisible();
  await assign.click();
  await expect(page).toHaveURL(/\/pending\/open$/);
  await expect(tab('Outstanding')).toHaveText(/3/);

  await button('Options: Diego Ramírez').press('Enter');
  await page.getByRole('menuitem', { name: 'Remove from the task' }).press('Enter');
  await button('Remove').press('Enter');
  await expect(row('Diego')).toBeHidden();
  await expect(row('Ben Okafor')).toBeVisible();
  await expect(tab('Outstanding')).toHaveText(/2/);
  await tab('Outstanding').press('ArrowLeft');
  await expect(row('Carla Jensen')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(new RegExp(`/tasks/shared/${fireDrill}$`));
});
